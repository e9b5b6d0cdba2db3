#pragma once

class FriendRecord;
class Node;
class ViewPart;

// Fills a copy of "asset/ui/friend/row", of any width, with the player's head, name, level and combat power, and with
// the time since they were online.
void fillFriendRow(ViewPart& screen, Node* row, const FriendRecord& record, bool isSelected = false);
