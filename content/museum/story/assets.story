# Pictures, films, sounds and music. The museum's settings contain the numbers of the intro's assets, and saves refer to the
# names of the music pools, so don't change these.

asset intro-film id=901 file=films/intro.ogv
asset intro-sound id=902 file=audio/museum/intro.ogg
asset intro-subtitles id=903 file=films/intro.srt

asset lark-film file=films/song.ogv

asset light-photo file=museum/art/photographs/moon.png
asset sardines-photo file=museum/art/photographs/sardines.png
asset stirring-photo file=museum/art/photographs/facade.png
asset professor-photo file=museum/art/photographs/professor.png
asset vote-photo file=museum/art/photographs/digger.png
asset rule-photo file=museum/art/photographs/pencil.png
asset opening-photo file=museum/art/photographs/lark.png

asset old-lark file=museum/art/finds/lark.png
asset wing file=museum/art/finds/wing.png
asset pastille file=museum/art/finds/pastille.png
asset traces file=museum/art/finds/traces.png
asset wool file=museum/art/finds/wool.png
asset kite file=museum/art/finds/kite.png
asset key file=museum/art/finds/key.png
asset spring file=museum/art/finds/spring.png
asset parts file=museum/art/finds/parts.png
asset stain file=museum/art/finds/stain.png
asset tracks file=museum/art/finds/tracks.png
asset den file=museum/art/finds/den.png
asset inscription file=museum/art/finds/inscription.png
asset mummy file=museum/art/finds/mummy.png
asset diggers file=museum/art/finds/diggers.png
asset engraving file=museum/art/finds/engraving.png
asset report file=museum/art/finds/report.png
asset pieces file=museum/art/finds/pieces.png
asset everybody file=museum/art/finds/everybody.png
asset winding file=museum/art/finds/winding.png
asset winding-turning file=museum/art/finds/winding-turning.png
asset winding-turned file=museum/art/finds/winding-turned.png

asset applause file=audio/museum/applause.ogg
asset bell file=audio/museum/bell.ogg
asset bloom file=audio/museum/bloom.ogg
asset crash file=audio/museum/crash.ogg
asset door file=audio/museum/door.ogg
asset knock file=audio/museum/knock.ogg
asset lark file=audio/museum/lark.ogg
asset meow file=audio/museum/meow.ogg
asset roar file=audio/museum/roar.ogg
asset shimmer file=audio/museum/shimmer.ogg
asset splash file=audio/museum/splash.ogg
asset whistler file=audio/museum/whistler.ogg
asset wind file=audio/museum/wind.ogg

asset lark-tune file=audio/museum/music/homecoming.ogg
asset lobby-tune file=audio/museum/music/lobby.ogg
asset promenade-tune file=audio/museum/music/promenade.ogg
asset reading-tune file=audio/museum/music/reading-room.ogg
asset garden-tune file=audio/museum/music/garden.ogg
asset picnic-tune file=audio/museum/music/picnic.ogg
asset jurassic-tune file=audio/museum/music/jurassic.ogg
asset ferns-tune file=audio/museum/music/ferns.ogg
asset cascade-tune file=audio/museum/music/cascade.ogg
asset egypt-tune file=audio/museum/music/egypt.ogg
asset caravan-tune file=audio/museum/music/caravan.ogg
asset lamplight-tune file=audio/museum/music/lamplight.ogg
asset night-tune file=audio/museum/music/night.ogg

pool lobby tracks=promenade-tune,lobby-tune,reading-tune
pool garden tracks=garden-tune,picnic-tune,promenade-tune
pool jurassic tracks=jurassic-tune,ferns-tune,cascade-tune
pool waterfall tracks=cascade-tune,garden-tune,ferns-tune,picnic-tune
pool egypt tracks=egypt-tune,lamplight-tune,caravan-tune
pool night tracks=night-tune
pool all tracks=lark-tune,garden-tune,cascade-tune,promenade-tune,egypt-tune,picnic-tune,jurassic-tune,reading-tune
