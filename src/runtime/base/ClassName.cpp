/*
 * Turns a compiler's type name into readable form and frees the buffer that the demangler
 * allocates.
 */
#include "runtime/base/ClassName.h"

#include <cstdlib>
#include <cxxabi.h>

namespace rt {

QString classNameOf(const std::type_info& type) {
    int status = 0;
    char* name = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    const QString found = name;
    std::free(name);
    return found;
}

}  // namespace rt
