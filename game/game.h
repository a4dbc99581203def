#pragma once

#include <functional>
#include <string>

// The whole game, as a program starts and ends it. In between, the program calls engine::Application::Frame.
namespace game {

// `Storage::Start` comes first if anything is to be kept.
// `beforeFirstScene` may still change what is authored.
void Start(const std::function<void()>& beforeFirstScene = {});
// In place of the first scene, one template by itself: for tools and scripted play.
void StartSample(const std::string& name, const std::function<void()>& beforeFirstScene = {});
// The template in a running game: a window opens, a part of a screen gets a canvas.
void ShowSample(const std::string& name);
void Stop();

// The classes of all rooms that data can name. Part of Start; a test that needs no scene calls it by itself.
void Register();

}
