#pragma once

#include "Runtime.h"

#include <gmock/gmock.h>
