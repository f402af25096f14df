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
  animations Clap Wave Think Excited Sweep Dig Wipe Dance PickUp PutDown Paint Rummage Saw Mend
  animations Point Pet Peer
  gestures calm TalkHip TalkLow TalkPlate TalkScarf
  gestures neutral TalkFinger TalkHip TalkStep TalkPlate TalkShrug
  gestures happy TalkFists TalkClasp TalkCheeks TalkHappy
  gestures surprised TalkBack TalkMouth TalkCheeks TalkPalms
  gestures worried TalkWring TalkElbow TalkPalms TalkFold
  gestures thinking TalkChin TalkGlasses TalkFold TalkAside TalkFinger
  gestures sad TalkElbow TalkBow TalkHeart TalkSad
  gestures moved TalkHeart TalkMoved TalkClasp

# The caretaker: gloomy and devoted.
character barnaby id=2 figure=caretaker: Barnaby
    de: Barnaby
    es: Barnaby
    fr: Barnaby
  moods neutral happy surprised worried sad thinking moved labelled worried2
  animations Clap Think Sweep Dig Wipe Dance PickUp PutDown Paint Rummage Saw Mend Wave
  animations Point Pet TalkFinger TalkLow TalkChin
  gestures calm TalkPockets TalkShrug TalkCap
  gestures neutral TalkSigh TalkPockets TalkScratch TalkShrug TalkPlate
  gestures happy TalkHappy TalkCap TalkPockets
  gestures surprised TalkCap TalkBack TalkPalms
  gestures worried TalkAside TalkSigh TalkPockets TalkPalms
  gestures thinking TalkScratch TalkAside TalkCap
  gestures sad TalkSad TalkBow TalkHeart
  gestures moved TalkHeart TalkMoved

# The gardener, who talks to plants.
character juniper id=3 figure=gardener: Juniper
    de: Juniper
    es: Juniper
    fr: Juniper
  moods neutral happy surprised worried sad thinking moved
  animations Clap Excited Dig WaterPlants Dance PickUp PutDown Paint Rummage Saw Mend Wave
  animations Point Pet TalkFinger
  gestures calm TalkHips TalkShrug TalkLow
  gestures neutral TalkHips TalkWhisper TalkPlate TalkWide TalkStep TalkGrow
  gestures happy TalkHappy TalkHips TalkClasp
  gestures surprised TalkCheeks TalkBack
  gestures worried TalkWring TalkWhisper TalkPalms
  gestures thinking TalkCap TalkChin
  gestures sad TalkHeart TalkBow

# The scholar: absent-minded and easily thrilled.
character okoro id=4 figure=professor: Dr. Okoro
    de: Dr. Okoro
    es: Dr. Okoro
    fr: Dr Okoro
  moods neutral happy surprised worried sad thinking moved surprised2 thinking2
  animations Clap Think Excited Dig Wipe Dance PickUp PutDown Paint Rummage Saw Mend Wave
  animations Point Pet TalkShrug
  gestures calm TalkGlasses TalkLow TalkPlate
  gestures neutral TalkFinger TalkGlasses TalkLecture TalkStudy
  gestures happy TalkHappy TalkClasp TalkFists
  gestures surprised TalkCheeks TalkBack TalkStudy
  gestures worried TalkAside TalkWring
  gestures thinking TalkGlasses TalkChin TalkFinger TalkAside
  gestures sad TalkBow

# The council's inspector. She and Voru are on formal terms to the end. Names are shown as they are in all languages, so
# she has no title, and whoever wonders about the initial is on the right track.
character inspector id=5 figure=inspector: P. Thistlewood
    de: P. Thistlewood
    es: P. Thistlewood
    fr: P. Thistlewood
  moods neutral happy surprised worried sad thinking moved
  animations Clap Think Wipe Dance Mend Wave Unmask
  animations Point Pet Rummage TalkPlate TalkFinger TalkShrug TalkLow
  gestures calm TalkPearls TalkGlasses TalkFold
  gestures neutral TalkList TalkTerms TalkStamp
  gestures happy TalkPearls
  gestures surprised TalkMouth TalkBack
  gestures worried TalkPearls TalkScarf
  gestures thinking TalkChin
  gestures sad TalkBow TalkHeart
  gestures moved TalkMoved TalkHeart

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
  animations Hop Stretch RollOver RequestAttention
  gestures neutral Talk
