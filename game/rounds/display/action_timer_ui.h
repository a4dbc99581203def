#pragma once

#include "engine/events/event.h"
#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class AudioSource;
class Text;
class TextStyle;
}

namespace game::rounds {

class GameManager;

// The round's clock. It warns in the last seconds and ends the round at 0:00.
class ActionTimerUI : public engine::Component {
public:
    inline static engine::Event<> onSecondPassed;

    static void Describe(engine::Fields<ActionTimerUI>& fields);

    void Init(GameManager& gameManager);
    void ShowTime(int seconds);  // until the next second passes
    void StartTimer(int totalTime, bool isAdditionalTime);  // seconds
    void StartUnlimitedTimer();                             // counts up
    void RestartTimer(int totalTime);
    void StopTimer();
    void Hide();
    void Show();
    void AddTime();
    void IncreaseSeconds(int value) { _totalSeconds += value; }  // the clock goes on from there

    int totalSeconds() const { return _totalSeconds; }  // left
    bool hasRunOut() const { return _hasRunOut; }
    int halfTime() const { return _halfTime; }
    std::string text() const;

    void OnCreated() override;
    void OnDestroyed() override { TryStopLessTimeAudio(); }

private:
    void PassSecond();
    engine::Routine CountDown(int length);
    engine::Routine CountUp();
    void Warn();
    void CalmDown();
    void ShowMainLook();
    void TryStopLessTimeAudio();

    engine::Ref<engine::Text> _timerText;
    engine::Ref<engine::AudioSource> _lessTimeAudioSource;
    engine::Ref<GameManager> _gameManager;
    const engine::TextStyle* _warningStyle = nullptr;  // while the digits are red
    const engine::TextStyle* _mainStyle = nullptr;
    engine::Color _mainColor{1};
    int _totalSeconds = 0;
    int _halfTime = 0;
    bool _hasRunOut = false;
};

}
