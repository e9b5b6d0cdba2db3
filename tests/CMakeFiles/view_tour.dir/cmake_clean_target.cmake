file(REMOVE_RECURSE
  "libview_tour.a"
)
