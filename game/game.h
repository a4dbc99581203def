#pragma once

// The whole game, as a program starts and ends it. In between, the program calls engine::Application::Frame.
namespace game {

// `Storage::Start` comes first if anything is to be kept.
void Start();
void Stop();

}
