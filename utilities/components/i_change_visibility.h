#pragma once

namespace utilities::components {

// Something that a screen shows and hides without knowing what it is.
class IChangeVisibility {
public:
    virtual void Show() = 0;
    virtual void Hide() = 0;

protected:
    ~IChangeVisibility() = default;
};

}
