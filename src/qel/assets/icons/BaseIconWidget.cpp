/*
 * Keeps the record behind an icon and enables its touches at the first refresh that wants a
 * widget.
 */
#include "qel/assets/icons/BaseIconWidget.h"

BaseIconWidget::BaseIconWidget(Size size) {
  setContentSize(size);
  setAnchorPoint({0.5f, 0.5f});
  setCascade(true);
}

void BaseIconWidget::refresh(const Value& info, const IconStyle& style) {
  _info = info;
  if (!style.isWidget || isTouchEnabled()) return;
  setTouchEnabled(true);
  setSwallowTouches(false);
}
