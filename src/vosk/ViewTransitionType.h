#pragma once

// How a popup comes and goes. Area views change without one.
enum class ViewTransitionType { kNone, kPopupEnter };
