#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/Speaker.h"

namespace orvel::storyTimeV2 {

/// A card with one sentence and its model reading. During a take its words turn red one by one.
class RecordSentenceView : public PageView {
public:
    using Ptr = std::shared_ptr<RecordSentenceView>;
    using Sentences = std::vector<QuestionComponentVO::Ptr>;

    /// Both bubble.
    static inline const QString SOUND_STARTED = "SOUND_STARTED";
    static inline const QString PROGRESS_COMPLETE = "PROGRESS_COMPLETE";
    /// What a take may last longer than the model reading, in ms.
    static constexpr int ADDTION_TIME = 2500;

    void setComponentVOs(Sentences sentences) { _sentences = std::move(sentences); }
    int voIndex() const { return _index; }
    /// Outside the list the card hides, and keeps the sentence that it had.
    void setVoIndex(int index);
    bool isExist() const { return _index >= 0 && _index < std::ssize(_sentences); }

    /// What is assessed, and what is shown.
    QString text() const { return _sentence ? _sentence->text : QString(); }
    QString displayText() const { return _sentence ? _sentence->display_text : QString(); }
    /// Of the last take, in ms.
    qint64 recordTime() const { return _recordTime; }

    void playSound();
    void stopSound() { _speaker.stop(); }
    void startRecord();
    void stopRecord();
    void enable();
    void disable();

    void dispose() override;

protected:
    void onInit() override;

private:
    void show(const QuestionComponentVO::Ptr& sentence);
    void takeSound(const SoundObject::Ptr& model);
    void colourWords();

    rt::TextField::Ptr _field;
    double _fontSize = 0;
    SoundView::Ptr _soundView;
    SoundObject::Ptr _sound;
    Speaker _speaker;

    Sentences _sentences;
    int _index = -1;
    QuestionComponentVO::Ptr _sentence;
    QStringList _words;

    qint64 _startTime = 0, _recordTime = 0;
    int _colouredWords = -1;
    std::optional<rt::Lifetime> _take;
};

}  // namespace orvel::storyTimeV2
