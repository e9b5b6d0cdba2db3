#pragma once

class Hero;
class Node;
class ViewPart;
struct ClubTrainMember;

// What the cells of "asset/ui/clubPracticeMemberCell" show. Their buttons are their screen's affair.

// A hero who could train, on a copy of "hero".
namespace ClubPracticeHeroWidgets {
void updateView(Node* cell, const Hero& hero);
}

// A member who could be boosted, on a copy of "member".
namespace ClubAddHeroSpeedWidgets {
void updateView(ViewPart& screen, Node* row, const ClubTrainMember& member);
}
