# The short words in which the days are written.

action at who where
  Character.Spawn character=$who waypoint=$where timeout=0
action walk who where
  Character.WalkTo character=$who waypoint=$where
action leave who
  Character.Remove character=$who
action play who animation
  Character.PlayAnimation character=$who animation=$animation
action hold who prop
  Character.SpawnProp character=$who prop=$prop
action put-away who
  Character.DespawnProp character=$who

# Voru comes to a thing, where somebody waits for her.
action meet who what
  at $who $what-side
  Character.InitialTaskSpawn character=voru waypoint=$what look_at_object=$what max_duration=3
# The same in the middle of a room.
action gather who room
  at $who $room/middle-side
  Character.InitialTaskSpawn character=voru waypoint=$room/middle max_duration=3

action sound name
  Audio.PlaySoundEffect track_id=$name
action music pool
  Audio.SetMusicPool pool_id=$pool play_immediate=true

action show what
  Camera.ZoomOnObject object=$what amount=0.8
action shake
  Camera.Shake
action tour room
  Camera.ShowcaseRoom room=$room
action open room
  Core.UnlockRoom room=$room disable_auto_lighten=false
  sound door
  music $room

action choose what
  Object.ShowPlacementChoices object=$what
action set what look
  Object.SetPlacementIndex object=$what index=$look
action fix what
  set $what 1

action screen name intent
  Ui.Open element=$name intent=intent:/$intent
action ask-name figure prompt
  screen NameEntry "NameEntry?characterId=$figure&prompt=[Text:$prompt]"
action newspaper story
  screen Newspaper "Newspaper?imageAsset=[Asset:$story-photo]&animateStart=true&animateEnd=true&header=[Text:$story-header]&subheader=[Text:$story-subheader]&body=[Text:$story-body]"
action caption text
  screen TextTransition "TextTransition?text=[Text:$text]"
# The lesson points at the museum's buttons, which are away while a script is in front.
action lesson phase
  Core.SetSequenceType foregrounded=false
  screen Tutorial "Tutorial?phase=$phase"

action dusk
  screen DayEnd "DayEnd?phase=Intro"
action next-morning
  screen DayEnd "DayEnd?phase=Sleep"
  screen DayEnd "DayEnd?phase=Wake"
action lights-out
  Core.StartNight equipFlashlight=true
action lights-on
  Core.EndNight
