# Empty dependencies file for feature_trade.
# This may be replaced when dependencies are built.
