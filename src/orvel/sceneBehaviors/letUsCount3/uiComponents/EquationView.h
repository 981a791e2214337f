/*
 * A view of one sum, whose answer stays hidden until showAnswer().
 */
#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/letUsCount3/Sum.h"

namespace orvel::letUsCount3 {

/// "3 + 2 = ?"
class EquationView : public PageView {
public:
    void setEquation(const Sum& sum);
    void showAnswer();

protected:
    void onInit() override;

private:
    // Starts at 1 because the values end the text fields' names: Result is "SUSTextField_5".
    enum Field { First = 1, Sign, Second, Equals, Result };
    rt::TextField& field(int number) const;

    Sum _shown;
};

}  // namespace orvel::letUsCount3
