/*
 * SetValue ignores a value equal to the present one, so T needs ==; otherwise it stores first and
 * then notifies, and listeners already read the new Value().
 */
#pragma once
// A value that tells when it changes.

#include <utility>

#include "engine/core/event.h"

namespace services {

template <class T>
class Observable {
public:
    Observable(T value = {}) : value(std::move(value)) {}

    const T& Value() const { return value; }
    void SetValue(T newValue) {
        if (newValue == value) return;
        value = std::move(newValue);
        OnValueChanged(value);
    }
    engine::Event<const T&> OnValueChanged;

private:
    T value;
};

}  // namespace services
