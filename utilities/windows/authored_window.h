#pragma once

#include "utilities/windows/window_behavior.h"

namespace utilities::windows {

// A window that needs no code of its own: what it shows and how it appears stands in its template.
//
//     <AuthoredWindow key="Question" priority="1"/>
class AuthoredWindow final : public WindowBehavior {
public:
    std::string GetKey() const override { return key; }
    int priority() const override { return _priority; }

    static void Describe(engine::Fields<AuthoredWindow>& fields) {
        fields("key", &AuthoredWindow::key).Required();
        fields("priority", &AuthoredWindow::_priority);
    }

private:
    std::string key;
    int _priority = 0;
};

}
