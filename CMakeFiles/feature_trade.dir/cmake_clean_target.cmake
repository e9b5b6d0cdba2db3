file(REMOVE_RECURSE
  "libfeature_trade.a"
)
