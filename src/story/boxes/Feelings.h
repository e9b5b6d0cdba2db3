#pragma once

namespace story {

class StoryScene;

// Gives each portrait the face that fits the bubble beside its head, or its usual face if there is no bubble.
void showFeelings(const StoryScene& scene);

}  // namespace story
