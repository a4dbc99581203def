#pragma once

namespace engine {

// For a component that works out by itself what its data leaves open.
class HearsReading {
public:
    // All that is authored has been read, of a template too. No other call has come yet.
    virtual void OnRead() = 0;

protected:
    ~HearsReading() = default;
};

}
