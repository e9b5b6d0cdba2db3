#pragma once

class FriendRecord;
class Node;
class ViewPart;

// Fills a copy of "asset/ui/friend/row" of any width: head, name, level and combat, and when he was last there.
void fillFriendRow(ViewPart& screen, Node* row, const FriendRecord& record, bool isSelected = false);
