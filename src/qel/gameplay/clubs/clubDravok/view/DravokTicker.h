#pragma once

#include <optional>

#include "qel/assets/widgets/BaseWidget.h"

class ClubDravokSystem;
struct DravokAnnouncement;

// The members' lucky finds. It asks every three seconds, and adds at most a line for each answer.
class DravokTicker : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

 protected:
  void userInject() override;

 private:
  void refreshAnnounceView();
  void addLine(const DravokAnnouncement& entry);

  Inject<ClubDravokSystem> _system{this};
  // How many of the list have been shown or passed over; nothing before the first answer.
  std::optional<size_t> _shown;
};
