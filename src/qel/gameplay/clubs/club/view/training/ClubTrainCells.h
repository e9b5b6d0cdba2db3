#pragma once

class Hero;
class Node;
class ViewPart;
struct ClubTrainMember;

// Fill copies of the cells in "asset/ui/clubPracticeMemberCell". Their buttons are bound by the screens that use them.

// Shows a hero who could train, on a copy of the cell "hero".
namespace ClubPracticeHeroWidgets {
void updateView(Node* cell, const Hero& hero);
}

// Shows a member whose heroes the player could boost, on a copy of the cell "member".
namespace ClubAddHeroSpeedWidgets {
void updateView(ViewPart& screen, Node* row, const ClubTrainMember& member);
}
