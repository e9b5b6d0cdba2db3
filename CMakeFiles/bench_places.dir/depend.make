# Empty dependencies file for bench_places.
# This may be replaced when dependencies are built.
