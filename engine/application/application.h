#pragma once

namespace engine {

// The running game. The platform calls Frame; everything else follows from there.
class Application {
public:
    static void Start();
    // One frame, `seconds` after the last one.
    static void Frame(double seconds);
    static void Stop();

private:
    static void ReadClocks(double seconds);
    static bool NextPhysicsStep();
    static void EndPhysicsSteps();
};

}
