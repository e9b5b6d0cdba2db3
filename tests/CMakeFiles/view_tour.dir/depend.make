# Empty dependencies file for view_tour.
# This may be replaced when dependencies are built.
