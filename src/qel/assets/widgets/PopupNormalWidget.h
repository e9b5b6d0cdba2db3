#pragma once

#include <string>

#include "qel/assets/widgets/BaseWidget.h"

class Text;

// The frame of a popup, with its title and close button, on an empty node of the layout as large as the
// popup. Popups get it by `bindFrame(title)`.
class PopupNormalWidget : public BaseWidget {
 public:
  struct Options {
    std::string title;
    Callback<void()> onClose;
    // Called at every change of a touch on the close button.
    Node::TouchHandler btnHandler;
  };
  explicit PopupNormalWidget(Node* node, const Options& options = {});
  static Ref<Node> createWidgetNode();

  void setTitle(std::string_view title);
  Node* getBtnClose() const { return _closeButton; }

 private:
  Text* _title;
  Node* _closeButton;
};

// Only the title, for popups with a frame of their own.
class NewPopupTitle : public BaseWidget {
 public:
  struct Options {
    std::string title;
  };
  explicit NewPopupTitle(Node* node, const Options& options = {});
  void updateView(const Options& options);

 private:
  Text* _title;
};
using TitleWidget = NewPopupTitle;
