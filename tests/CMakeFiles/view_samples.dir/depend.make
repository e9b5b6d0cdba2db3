# Empty dependencies file for view_samples.
# This may be replaced when dependencies are built.
