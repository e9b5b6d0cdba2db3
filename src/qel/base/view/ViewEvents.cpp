/*
 * Builds the events that open views; each constructor sets either the name or the node, and the
 * other stays empty.
 */
#include "qel/base/view/ViewEvents.h"

#include "engine/nodes/Node.h"

ViewEvent::ViewEvent(EventType type, std::string_view viewName, ViewOptions options, Value data, PopupDelegate delegate)
    : Event(type, std::move(data)), _viewName(viewName), _options(options), _delegate(std::move(delegate)) {}

ViewEvent::ViewEvent(EventType type, const Ref<Node>& view, ViewOptions options, Value data, PopupDelegate delegate)
    : Event(type, std::move(data)), _view(view), _options(options), _delegate(std::move(delegate)) {}

// Defined here, where `Node` is a complete type.
ViewEvent::~ViewEvent() = default;
