# Who and where. New moods go at the end of their line: the portraits are numbered in its order.

room lobby id=main-lobby
room garden id=front-garden
room jurassic id=jurassic-exhibit
room waterfall id=waterfall-garden
room egypt id=ancient-egypt
# Around the story's rooms, and those behind sheets.
room grounds id=grounds
room house id=house
room cafe id=indoor-cafe
room rome id=ancient-rome
room geology id=geology

# The curator: quick, hopeful, dry.
character voru id=57 figure=best-friend: Voru
    de: Voru
    es: Voru
    fr: Voru
  moods neutral happy surprised worried sad thinking moved surprised2 thinking2 worried2 happy2
  animations Talk1 Talk2 Talk3 Clap Wave Think Excited Sweep Dig Wipe Dance PickUp PutDown Paint Rummage Saw Mend
  animations Point Pet TalkCalm TalkCalm2 TalkHappy TalkHappy2 TalkSurprised TalkSurprised2 TalkThinking TalkThinking2 TalkWorried TalkSad TalkSad2 TalkMoved

# The caretaker: gloomy and devoted.
character barnaby id=2 figure=caretaker: Barnaby
    de: Barnaby
    es: Barnaby
    fr: Barnaby
  moods neutral happy surprised worried sad thinking moved labelled worried2
  animations Talk1 Talk2 Talk3 Clap Think Sweep Dig Wipe Dance PickUp PutDown Paint Rummage Saw Mend Wave
  animations Point Pet TalkCalm TalkCalm2 TalkHappy TalkHappy2 TalkSurprised TalkSurprised2 TalkThinking TalkThinking2 TalkWorried TalkSad TalkSad2 TalkMoved

# The gardener, who talks to plants.
character juniper id=3 figure=gardener: Juniper
    de: Juniper
    es: Juniper
    fr: Juniper
  moods neutral happy surprised worried sad thinking moved
  animations Talk1 Talk2 Talk3 Clap Excited Dig WaterPlants Dance PickUp PutDown Paint Rummage Saw Mend Wave
  animations Point Pet TalkCalm TalkCalm2 TalkHappy TalkHappy2 TalkSurprised TalkSurprised2 TalkThinking TalkThinking2 TalkWorried TalkSad TalkSad2 TalkMoved

# The scholar: absent-minded and easily thrilled.
character okoro id=4 figure=professor: Dr. Okoro
    de: Dr. Okoro
    es: Dr. Okoro
    fr: Dr Okoro
  moods neutral happy surprised worried sad thinking moved surprised2 thinking2
  animations Talk1 Talk2 Talk3 Clap Think Excited Dig Wipe Dance PickUp PutDown Paint Rummage Saw Mend Wave
  animations Point Pet TalkCalm TalkCalm2 TalkHappy TalkHappy2 TalkSurprised TalkSurprised2 TalkThinking TalkThinking2 TalkWorried TalkSad TalkSad2 TalkMoved

# The council's inspector. She and Voru are on formal terms to the end. Names are shown as they are in all languages, so
# she has no title, and whoever wonders about the initial is on the right track.
character inspector id=5 figure=inspector: P. Thistlewood
    de: P. Thistlewood
    es: P. Thistlewood
    fr: P. Thistlewood
  moods neutral happy surprised worried sad thinking moved
  animations Talk1 Talk2 Talk3 Clap Think Wipe Dance Mend Wave Unmask
  animations Point Pet TalkCalm TalkCalm2 TalkHappy TalkHappy2 TalkSurprised TalkSurprised2 TalkThinking TalkThinking2 TalkWorried TalkSad TalkSad2 TalkMoved Rummage TalkSad3 TalkSad4 TalkSad5

# Never seen among them; the player names him, like the cat.
character rex id=7 figure=rex: Rex
    de: Rex
    es: Rex
    fr: Rex

character cat id=6 figure=cat small=1: Marmalade
    de: Marmalade
    es: Marmalade
    fr: Marmalade
  moods neutral happy surprised
  animations Talk Hop Stretch RollOver RequestAttention
