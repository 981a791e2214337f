#pragma once

#include "learning/answers/IAnswerData.h"

#include <memory>

namespace learning {

/// The cells of an answer, their rate, and their export.
class BaseAnswer : public IAnswerData {
public:
    using Ptr = std::shared_ptr<BaseAnswer>;

    void setExerciseData(ExerciseQueueCell::Ptr exercise) override;
    void updateAnswerData(const IAnswerVo& value) override;
    QString answerType() const override { return {}; }
    const Cells& answer() const override { return _answer; }
    Statistics& statistics() override { return _statistics; }
    rt::Value exportAnswerData() const override;
    void importAnswerData(const rt::Value& record) override;

    void create(int index, const QString& module);
    int index() const { return _index; }
    const QString& module() const { return _module; }
    const ExerciseQueueCell::Ptr& exerciseData() const { return _exerciseData; }

    /// How many cells the exercise expects.
    virtual int ansLength() const { return 1; }
    /// What the right cells are a share of. With 1 it is all or nothing.
    virtual int sum() const { return ansLength(); }
    /// Percent, cut after the second decimal.
    virtual double calculateCorrect() const;
    virtual double calculateScore() const { return calculateCorrect(); }

    /// Whether the last update changed a cell.
    bool isDataChange() const;
    void clearPreAns() { _preAns.clear(); }
    void clean();
    void debug() const;
    void setExtra(rt::Value list) { _extra = std::move(list); }

    /// Exported as "type".
    QString parent;
    rt::Value subjectData;

protected:
    static constexpr double FULL_MARKS = 100;
    static double truncated(double percent);

    /// Throws rt::Error while the record is not bound.
    const ExerciseQueueCell& exercise() const;
    const std::vector<ExerciseCell>& questions() const;
    virtual rt::Value extra() const { return _extra.clone(); }

    /// A negative position records nothing.
    void put(int position, std::optional<AnswerCell> cell);
    /// With the ids of the current question and its first component.
    AnswerCell cellOfQuestion(rt::Value value, bool isCorrect) const;
    void clearCells() { _answer.clear(); }
    void keepPreAns() { _preAns = _answer; }
    /// The right cells as a share of sum(); 0 when nothing was asked.
    double share() const;
    rt::Value exportCells() const;

private:
    int rightCells() const;

    Statistics _statistics;
    Cells _answer;
    Cells _preAns;
    int _index = 0;
    QString _module;
    ExerciseQueueCell::Ptr _exerciseData;
    rt::Value _extra = nullptr;
};

/// A record that takes values of one type.
template <class Value>
class AnswerOf : public BaseAnswer {
public:
    QString answerType() const final { return QString("learning::") + Value::NAME; }

    void updateAnswerData(const IAnswerVo& value) final {
        const auto* fitting = std::get_if<Value>(&value);
        if (!fitting) return BaseAnswer::updateAnswerData(value);
        keepPreAns();
        take(*fitting);
    }

protected:
    /// Turns the value into cells.
    virtual void take(const Value& value) = 0;
};

}  // namespace learning
