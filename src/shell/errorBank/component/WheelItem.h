#pragma once

#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "runtime/gestures/Gesture.h"

/// A slot of the wheel: empty, or a unit of the error book with its monster. Monster and cloud lie
/// in the wheel, above all slots. Its events are those of ErrorBankConst.
class WheelItem : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<WheelItem>;

    static int idOf(const rt::Value& unit) { return unit["course_unit_id"].toInt(); }

    void onCreateComplete() override { getItem("wheel1")->setVisible(false); }
    void setNum(int number) { _serialNum = number; }
    int getNum() const { return _serialNum; }
    /// Of the monster, in the wheel.
    void setPoint(QPointF point) { _point = point; }

    /// Null for an empty slot.
    const rt::Value& unitData() const { return _dataObj; }
    int unitId() const { return idOf(_dataObj); }
    const shellui::SUSkeletonMovie::Ptr& monster() const { return _monster; }

    /// Makes the unit's monster, which showMonster() brings in; none empties the slot.
    void initData(const rt::Value& unit, bool firstLoad = false);
    /// Another unit, another kind of monster or none at all comes behind a cloud.
    void updateData(const rt::Value& unit);

    /// It flies in, unless it is an update.
    void showMonster(bool isUpdate = false);
    void monsterStop();
    void monsterPlay();
    void close();

private:
    void addMonster(int kind, bool firstLoad);
    void removeMonster();
    void showEmpty();
    void updateMonster(const rt::Value& unit);
    void hideBehindCloud();

    int _serialNum = 0;
    QPointF _point;
    rt::Value _dataObj = nullptr;
    int _monsterType = 0;
    shellui::SUSkeletonMovie::Ptr _monster;
    shellui::SUSkeletonMovie::Ptr _cloud;
    rt::Gesture::Ptr _tapGesture;
    rt::Lifetime _monsterLife;
    rt::Lifetime _life;
};
