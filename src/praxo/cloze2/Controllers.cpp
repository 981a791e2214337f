/*
 * Declares the cloze controller class under the string "ClozeBaseController2".
 */
#include "praxo/cloze2/ClozeBaseController2.h"

namespace praxo::cloze2 {

void declareControllers() {
    ControllerClass::declare<ClozeBaseController2>("ClozeBaseController2");
}

}  // namespace praxo::cloze2
