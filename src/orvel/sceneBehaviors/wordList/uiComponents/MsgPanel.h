#pragma once

#include "orvel/views/CustomPlumoView.h"

namespace orvel::wordList {

/// A message for whoever works on the page; pupils never see one.
class MsgPanel : public CustomPlumoView {
public:
    void show(const QString& message);
    void close() { setVisible(false); }

    void onCreateComplete() override;
};

}  // namespace orvel::wordList
