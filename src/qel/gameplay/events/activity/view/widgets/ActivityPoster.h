#pragma once

class BaseActivity;
class Node;

// Shows the event's pictures on the images "backdrop", "plate", "emblem", "bust" and "hero", as far as the node has
// them.
void fillActivityPoster(Node* poster, const BaseActivity& activity);
