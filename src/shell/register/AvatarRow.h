#pragma once

#include "clientlib/shellui/SUContainer.h"

#include <array>
#include <functional>

/// The five characters side by side. The one that is tapped steps forward.
class AvatarRow {
public:
    static constexpr int COUNT = 5;
    /// In the order of their types, from 1.
    static inline const std::array<QString, COUNT> LUMO_NAME_ARR = {"umo", "rivi", "poku", "sedo",
                                                                    "wanu"};
    struct Stand {
        double bottom;
        double scale;
    };
    struct Places {
        std::array<double, COUNT> centres;
        Stand waiting;
        Stand chosen;
    };

    /// The box has a picture for each name.
    AvatarRow(shellui::SUContainer::Ptr box, const Places& places, std::function<void()> onChosen);

    /// 0 until one is chosen.
    int type() const { return _type; }
    void showAll();
    /// The chosen one, with the middle of its lower edge there. It takes no taps.
    void showAlone(QPointF feet);
    void hide() { _box->setVisible(false); }

private:
    rt::DisplayObject::Ptr pictureOf(int type) const;
    void place(int type, double centre, Stand stand);
    void choose(int type);

    shellui::SUContainer::Ptr _box;
    Places _places;
    std::function<void()> _onChosen;
    int _type = 0;
    rt::Lifetime _life;
};
