#pragma once

#include "objutil/ClassDescriptor.h"
#include "objutil/JsonObjectFactorUtil.h"

#include <concepts>
#include <utility>
#include <vector>

namespace objutil {

/// The record that describes a T, for JsonObjectFactorUtil to build. See describe().
template <class T>
class Description {
public:
    explicit Description(rt::Value record) : _record(std::move(record)) {}
    template <std::derived_from<T> Derived>
    Description(const Description<Derived>& derived) : _record(rt::Value(derived)) {}

    operator rt::Value() const { return _record; }

private:
    rt::Value _record;
};

template <class T>
using Descriptions = std::vector<Description<T>>;

/// Marks something in a configuration as data: nothing looks into it or converts it.
template <class T>
struct Data : rt::SharedObject {
    explicit Data(T content) : value(std::move(content)) {}
    T value;
};

namespace detail {

/// How a constructor's argument gets into a description, and out of the converted one.
template <class T>
struct Argument {
    static rt::Value write(const T& data) { return std::make_shared<Data<T>>(data); }
    static T read(const rt::Value& value) { return value.as<Data<T>>()->value; }
};

template <class T>
struct Argument<Description<T>> {
    static rt::Value write(const Description<T>& description) { return description; }
    static std::shared_ptr<T> read(const rt::Value& value) { return value.as<T>(); }
};

template <class T>
struct Argument<Descriptions<T>> {
    static rt::Value write(const Descriptions<T>& all) {
        return rt::Value::list(std::vector<rt::Value>(all.begin(), all.end()));
    }
    static std::vector<std::shared_ptr<T>> read(const rt::Value& list) {
        std::vector<std::shared_ptr<T>> objects;
        for (const rt::Value& object : list.items())
            objects.push_back(object.as<T>());
        return objects;
    }
};

template <class T, class... Arguments, size_t... index>
std::shared_ptr<rt::SharedObject> construct([[maybe_unused]] const rt::Value::Arguments& values,
                                            std::index_sequence<index...>) {
    return std::make_shared<T>(Argument<Arguments>::read(values.at(index))...);
}

}  // namespace detail

/// Describes a T by the arguments of its constructor, which the compiler checks. An argument that
/// is a description, or Descriptions, is built first and arrives as shared_ptr, or a vector of
/// them. Any other arrives as it is, also an rt::Value with all that is in it.
///
///     describe<TaskManagerPlugin>(Descriptions<TaskBehavior>{describe<LoadZip>(name)})
template <std::derived_from<rt::SharedObject> T, class... Arguments>
Description<T> describe(Arguments... arguments) {
    const auto clsType = std::make_shared<ClassDescriptor>([](const rt::Value::Arguments& values) {
        return detail::construct<T, Arguments...>(values, std::index_sequence_for<Arguments...>());
    });
    const std::vector<rt::Value> ctorParams{detail::Argument<Arguments>::write(arguments)...};
    return Description<T>(rt::Value::object(
        {{JsonObjectFactorUtil::CLS_TYPE, clsType}, {"ctorParams", rt::Value::list(ctorParams)}}));
}

}  // namespace objutil
