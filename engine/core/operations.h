#pragma once
// The operations of a component type that authored events may call by name, with no argument or one fixed one.
//
//   void Popup::Operations(OperationList& o) { Panel::Operations(o); o("Show", &Popup::Show); }
//   void Panel::Operations(OperationList& o) { o("ScaleTo", &Panel::ScaleTo); }

#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/enum.h"
#include "engine/core/fields.h"
#include "engine/core/wiredevent.h"

namespace engine {

class OperationList {
public:
    struct Entry {
        std::string name;
        std::function<void(Component&, const OperationArgument&)> call;
        bool (*takes)(const OperationArgument&);  // whether it can be called with that
        const RefKind* reference = nullptr;       // what its argument refers to, if it is a reference
    };

    template <class T, class R>
    void operator()(const char* name, R (T::*operation)()) {
        entries.push_back(
            {name, [operation](Component& c, const OperationArgument&) { (void)(static_cast<T&>(c).*operation)(); },
             [](const OperationArgument& argument) { return std::holds_alternative<std::monostate>(argument); }});
    }
    template <class T, class R, class A>
    void operator()(const char* name, R (T::*operation)(A)) {
        entries.push_back({name,
                           [operation](Component& c, const OperationArgument& argument) {
                               (void)(static_cast<T&>(c).*operation)(Convert<std::remove_cvref_t<A>>(argument));
                           },
                           Takes<std::remove_cvref_t<A>>, Reference<std::remove_cvref_t<A>>()});
    }
    const Entry* Find(std::string_view name) const;  // the last one listed wins, so that a class may replace its base's
    const std::vector<Entry>& Entries() const { return entries; }

private:
    template <class A>
    static bool Takes(const OperationArgument& argument) {
        try {
            (void)Convert<A>(argument);
            return true;
        } catch (const std::exception&) {
            return false;
        }
    }
    template <class A>
    static const RefKind* Reference() {
        if constexpr (detail::IsRef<A>::value)
            return &detail::KindOf<typename detail::IsRef<A>::Target>();
        else
            return nullptr;
    }
    template <class A>
    static A Convert(const OperationArgument& argument) {
        if constexpr (std::is_same_v<A, std::string> || std::is_same_v<A, std::string_view>) {
            return std::get<std::string>(argument);
        } else if constexpr (NamedEnum<A>) {
            if (auto name = std::get_if<std::string>(&argument)) return FromString<A>(*name).value();
            return static_cast<A>(std::get<std::int64_t>(argument));
        } else if constexpr (std::is_arithmetic_v<A>) {
            if (auto flag = std::get_if<bool>(&argument)) return static_cast<A>(*flag);
            if (auto number = std::get_if<std::int64_t>(&argument)) return static_cast<A>(*number);
            return static_cast<A>(std::get<double>(argument));
        } else {  // Ref<X>
            return A(dynamic_cast<std::remove_reference_t<decltype(*std::declval<A&>())>*>(
                std::get<Ref<Object>>(argument).Get()));
        }
    }
    std::vector<Entry> entries;
};

}  // namespace engine
