#pragma once

#include "vosk/ViewPart.h"

class Clip;
class PopupViewMediator;

// What the screens of recharge and offers share.
namespace RechargeLook {

// The tap sounds, and ends with the screen.
void onTap(ViewPart& screen, Node* button, Callback<void()> action, const char* sound = "Se_Click_Common_1");
// A node that moves and fades as a clip's slot does, and keeps its parent.
struct Follower {
  const char* slot;
  Node* node;
};
// It stands at its end, where its followers are as laid out; `playFrom(1)` brings them in, once.
Clip* addEntrance(Node* place, std::string_view name, std::initializer_list<Follower> followers);
// Standing on the place's lower edge, as high as the place.
void showPortrait(Node* place, std::string_view modelId);
// The list of a record of "Reward".
const Value& getContent(const Value& rewardId);
// A hero among them gets his entrance.
void showRewards(ViewPart& screen, const Value& rewards);
// To a tab of the recharge screen.
void goToTab(ViewPart& screen, std::string_view tabType);
// Closes an offer's popup; the screen beneath shows its diamonds, or they open above it.
void leaveForDiamonds(PopupViewMediator& popup);

}  // namespace RechargeLook
