# For the days of a streak of visits.
daily 1 coin=50
daily 2 coin=75
daily 3 coin=100
daily 4 coin=150
daily 5 coin=250

# For coming back after so many days.
return 3 coin=100 energy=30
return 7 coin=200 hint=2 energy=50
return 21 coin=400 hint=3 unlimitedEnergy=2
