#pragma once

class BaseActivity;
class Node;

// Gives an event's face to those of the images "backdrop", "plate", "emblem", "bust" and "hero" that the node holds.
void fillActivityPoster(Node* poster, const BaseActivity& activity);
