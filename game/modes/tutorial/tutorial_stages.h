#pragma once

// What the tutorial's stages do and wait for, as Tutorial/TutorialFlow names them:
//
//     <stage isCheckPoint="true">
//         <enterAction class="HintButtonTutorialAction" button="StartTimer"/>
//         <completeCondition class="PressTutorialObjectCompleteAction" type="StartTimer"/>
//     </stage>
namespace game::modes {

void RegisterTutorialStages();

}
