file(REMOVE_RECURSE
  "libfeature_contests.a"
)
