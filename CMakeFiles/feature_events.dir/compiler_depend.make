# Empty compiler generated dependencies file for feature_events.
# This may be replaced when dependencies are built.
