# Empty dependencies file for feature_contests.
# This may be replaced when dependencies are built.
