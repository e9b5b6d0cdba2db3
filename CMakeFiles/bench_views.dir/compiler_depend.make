# Empty compiler generated dependencies file for bench_views.
# This may be replaced when dependencies are built.
