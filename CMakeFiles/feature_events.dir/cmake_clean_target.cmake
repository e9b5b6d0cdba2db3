file(REMOVE_RECURSE
  "libfeature_events.a"
)
