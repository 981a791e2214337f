#pragma once

#include "shell/exercise/ExerciseBaseSubMdt.h"
#include "shell/exercise/homework/HomeworkCardView.h"
#include "shell/exercise/homework/HomeworkToolbar.h"
#include "shell/lists/CoverCache.h"
#include "shell/lists/NewcomerButtons.h"
#include "shell/utils/ButtonBehaviorDelegate.h"

/// The homework of the pupil's classes, a card for each, the newest on the right. Started with the
/// list state of a run, it goes straight on to the packages of that run's unit.
class HomeworkSubMdt : public ExerciseBaseSubMdt {
public:
    static inline const QString NAME = "homework_sub_mdt";
    static inline const QString uiCfgUrl = "ui_cfg/homework_list_cfg.xml";
    static inline const QString STR_TITLE = "我的作业";
    static constexpr int HOMEWORK_PAGE_SIZE = 5;

    // The analytics count each once for every visit from the lobby.
    static inline bool sendedClickRecommendLog = false;
    static inline bool sendedShowRecommnedLog = false;

    explicit HomeworkSubMdt(ExerciseListMdt& mainMdt) : ExerciseBaseSubMdt(NAME, mainMdt) {}

    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;
    void start(const rt::Value& data) override;
    void onRemove() override;
    void destory() override;

    /// What the list needs to come back from a run of that unit.
    rt::Value createSaveData(const rt::Value& unitData) const;

protected:
    QString pageName() const override;

private:
    void returnFromRun(const rt::Value& state);
    /// Answers the unit of the run.
    rt::Value restore();

    using Homeworks = std::vector<rt::Value>;
    using OnHomework = std::function<void(const Homeworks& homeworks, const rt::Value& answer)>;
    /// So many, from the newest or from the one of that id on.
    void fetch(int count, const rt::Value& firstId, const OnHomework& onDone);
    void loadFirstPage();
    void loadMore();
    void refreshCurrent();
    void countFinished(const rt::Value& answer);

    void showList();
    void showCards();
    void buildCards();
    void setUpCard(HomeworkCardView& card);
    void setUpCovers();
    void followVerticalPans();
    void fillCard(HomeworkCardView& card, int index);
    HomeworkCardView& curtCard() const { return *_pager->middle<HomeworkCardView>(); }
    bool isHorizontalPan() const;

    void loadEmptyState();
    void showEmptyState(const rt::TextureAtlas::Ptr& art);

    void enterUnit(const HomeworkItemView& row);
    void enterRecommendation(const rt::Value& unit);
    /// False when the catalogue lacks it.
    bool chooseCourseOf(const rt::Value& unit);

    /// The first of all that there are; none before the server has answered.
    std::optional<Homeworks> _homeworks;
    int _homeworkNum = 0;
    int _unfinishedNum = 0;
    int _curtIndex = 0;
    int _lastUnitIndex = 0;
    /// The current homework has to be asked for again.
    bool _isSubappReturn = false;
    /// But not the next time that the list shows.
    bool _isRecommendReturn = false;

    std::optional<HomeworkToolbar> _toolbar;
    shellui::SUContainer::Ptr _cardsView;
    bool _isFirstFill = false;
    std::optional<PanFollower> _verticalPan;
    std::optional<CoverCache> _covers;
    ButtonBehaviorDelegate _buttons;
    shellui::SUContainer::Ptr _emptyView;
    std::optional<NewcomerButtons> _newcomerButtons;
};
