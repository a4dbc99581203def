#pragma once

#include <string>

#include "utilities/windows/window_context.h"

namespace utilities::windows {

// The base of every pop-up window. WindowsService makes, shows, orders and hides them; a window closes through it too:
// a direct call of its own Hide leaves it in the list and tells nobody.
//
// Its template is active, so that the created calls of its components have run before the window's hooks use them.
class WindowBehavior : public WindowContext {
public:
    bool IsVisible() const { return isVisible; }

    virtual int priority() const { return 0; }              // higher ones stand above lower ones
    virtual int CompareTo(const WindowBehavior& other) const { return priority() - other.priority(); }
    virtual bool ignoreAutoHide() const { return false; }   // out of reach of the service's Hide()
    virtual bool ignoreInput() const { return false; }      // never the top one
    virtual bool staticCanvas() const { return false; }     // stays where it was made
    virtual bool isRuntime() const { return false; }        // play goes on behind it

    // Its class's name in authored data. Variants of one class have keys of their own.
    virtual std::string GetKey() const { return Type().name; }

    void OnDestroyed() override;

protected:
    virtual void Show();
    virtual void Hide();

private:
    friend class WindowsService;

    void ShowInternal();
    void HideInternal();
    void Guard(const char* operation, const std::function<void()>& call) const;

    bool isVisible = false;
};

}
