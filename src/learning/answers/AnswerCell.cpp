/*
 * Turns a cell into its exported object and back under the same four keys, cloning the value both
 * ways, and gives a one-line text for the log.
 */
#include "learning/answers/AnswerCell.h"

namespace learning {

AnswerCell AnswerCell::fromValue(const rt::Value& exported) {
    return create(exported["value"].clone(), exported["qid"].toInt(),
                  exported["isCorrect"].toFlag(), exported["cid"].toInt());
}

rt::Value AnswerCell::toValue() const {
    return rt::Value::object(
        {{"cid", cid}, {"qid", qid}, {"value", value.clone()}, {"isCorrect", isCorrect}});
}

QString AnswerCell::toString() const {
    return rt::Value::list({"qid:", qid, "value", value, "isCorrect:", isCorrect}).toText();
}

}  // namespace learning
