#pragma once

#include "Qt.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "runtime/base/EventDispatcher.h"
#include "runtime/base/Lifetime.h"
#include "runtime/base/Logger.h"
#include "runtime/base/Value.h"
#include "runtime/base/Xml.h"
#include "runtime/display/Image.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Sprite.h"
#include "runtime/display/Tween.h"
