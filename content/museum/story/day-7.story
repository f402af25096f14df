# Day 7: Everybody helps, the Lark sings, and the museum opens.

# The queue of visitors outside the museum, from the door round the fountain. Its places are numbered, and each letter stands
# for the place of one visitor.
action line-up a b c d e f g h
  at child garden/queue-$a fade_in=false
  at student garden/queue-$b fade_in=false
  at grandmother garden/queue-$c fade_in=false
  at tourist garden/queue-$d fade_in=false
  at visitor garden/queue-$e fade_in=false
  at lady garden/queue-$f fade_in=false
  at gentleman garden/queue-$g fade_in=false
  at traveller garden/queue-$h fade_in=false
# A visitor moves on to the place in the queue that has just become free.
action move-up who place
  walk $who garden/queue-$place timeout=0.25
action marvel who where
  at $who $where fade_in=false
  turn $who jurassic/rex timeout=0
# Two groups of visitors, for the camera's flight through the museum at the end. While the camera shows one group, the other
# is placed in the next room.
action first-party a b c d e f
  at grandmother $a fade_in=false
  at gentleman $b fade_in=false
  at friend $c fade_in=false
  at lady $d fade_in=false
  at aunt $e fade_in=false
  at student $f fade_in=false
action second-party a b c d e f
  at child $a fade_in=false
  at pupil $b fade_in=false
  at tourist $c fade_in=false
  at visitor $d fade_in=false
  at little-one $e fade_in=false
  at traveller $f fade_in=false
action empty-the-museum
  leave gentleman fade_out=false
  leave friend fade_out=false
  leave lady fade_out=false
  leave pupil fade_out=false
  leave aunt fade_out=false
  leave little-one fade_out=false
  leave traveller fade_out=false
# The camera flies to another room. The script continues when the room before is no longer visible, so the visitors there can
# be moved without being seen.
action fly room
  Camera.ResetZoom timeout=0
  Camera.ShowcaseRoom room=$room duration=2.6 timeout=1.2
# A picture of the key in the Lark. The player taps on three such pictures, and in each one the key has turned a little
# further.
action wind picture
  screen Winding "FullscreenImage?imageAsset=[Asset:$picture]&animateStart=false&animateEnd=false"
  sound wind

day 7 room=egypt
  milestone 33 coin=200
  milestone 66 hint=2 scanner=1
  milestone 80 coin=500 unlimitedEnergy=2

task egypt-sphinx stars=3: Give the sphinx a nose
    de: Der Sphinx eine Nase geben
    es: Ponerle nariz a la esfinge
    fr: Rendre son nez au sphinx
  set-to inspector egypt/sphinx
  hold inspector Clipboard
  voru thinking gesture=TalkChin: The real Sphinx hasn't got a nose either.
    de: Die echte Sphinx hat auch keine Nase.
    es: La esfinge de verdad tampoco tiene nariz.
    fr: Le vrai sphinx n'a pas de nez non plus.
  inspector gesture=TalkShoo: Giza is not in my district.
    de: Gizeh liegt nicht in meinem Bezirk.
    es: Guiza no está en mi distrito.
    fr: Gizeh n'est pas dans mon secteur.
  put-away inspector
  choose egypt/sphinx
  hold inspector Clipboard
  inspector gesture=TalkWrite: One nose, two nostrils. Correct.
    de: Eine Nase, zwei Nasenlöcher. Korrekt.
    es: Una nariz, dos fosas nasales. Correcto.
    fr: Un nez, deux narines. Conforme.
  put-away inspector

task egypt-obelisk stars=3: Raise the obelisk
    de: Den Obelisken aufstellen
    es: Levantar el obelisco
    fr: Dresser l'obélisque
  set-to okoro egypt/obelisk
  choose egypt/obelisk
  # From this position of the camera, a fire is behind Dr. Okoro's portrait. Otherwise it would seem to burn on the portrait.
  watch egypt/obelisk+egypt/obelisk-side amount=0.965 duration=1 timeout=0
  okoro surprised gesture=TalkWide: In the right order it's a hymn to the sun. I'd always read it as a recipe.
    de: In der richtigen Reihenfolge ist es eine Hymne an die Sonne. Ich hatte es immer für ein Rezept gehalten.
    es: En el orden correcto es un himno al sol. Yo siempre lo había tomado por una receta.
    fr: Dans le bon ordre, c'est un hymne au soleil. Je l'avais toujours pris pour une recette.
  voru gesture=TalkShrug: For what?
    de: Wofür?
    es: ¿Una receta de qué?
    fr: Une recette de quoi ?
  okoro gesture=TalkScratch: A soup. I have cooked it for years, and I must say, for a hymn, it wants remarkably little salt.
    de: Eine Suppe. Ich koche sie seit Jahren, und ich muss sagen, für eine Hymne braucht sie erstaunlich wenig Salz.
    es: Una sopa. Llevo años haciéndola y debo decir que, para ser un himno, lleva poquísima sal.
    fr: Une soupe. Je la prépare depuis des années et je dois dire que, pour un hymne, elle demande fort peu de sel.

also egypt-jars stars=3: Piece the treasures back together
    de: Die Schätze zusammenfügen
    es: Recomponer los tesoros
    fr: Recoller les trésors
  meet inspector egypt/jars
  inspector worried gesture=TalkPalms: Before anyone asks: these were not me.
    de: Bevor jemand fragt: Das hier war ich nicht.
    es: Antes de que nadie pregunte: yo no he sido.
    fr: Avant qu'on me pose la question : ça, ce n'est pas moi.
  voru gesture=TalkShrug: Nobody was going to ask.
    de: Es wollte doch gar keiner fragen.
    es: Nadie iba a preguntar.
    fr: Personne n'allait vous le demander.
  inspector surprised gesture=TalkHeart: How very pleasant.
    de: Wie ausgesprochen angenehm.
    es: Qué sensación tan agradable.
    fr: Comme c'est agréable.
  choose egypt/jars

also egypt-boat stars=4: Rebuild the Nile boat
    de: Das Nilboot neu bauen
    es: Reconstruir la barca del Nilo
    fr: Reconstruire la barque du Nil
  set-to barnaby egypt/boat
  choose egypt/boat
  barnaby happy gesture=TalkHips: Good. Next time the roof goes, I'm ready.
    de: Gut. Wenn das Dach wieder nachgibt, bin ich vorbereitet.
    es: Bien. La próxima vez que ceda el tejado, estaré preparado.
    fr: Bien. La prochaine fois que le toit lâche, je suis prêt.
  voru gesture=TalkCount: Is there room for all of us?
    de: Ist da Platz für uns alle?
    es: ¿Cabemos todos?
    fr: Il y a de la place pour nous tous ?
  barnaby gesture=TalkThumb: And for the bucket.
    de: Und für den Eimer.
    es: Y el cubo también.
    fr: Et pour le seau.

task egypt-bastet stars=3: Honour the cat goddess
    de: Die Katzengöttin ehren
    es: Honrar a la diosa gata
    fr: Honorer la déesse-chat
  meet cat egypt/bastet
  choose egypt/bastet
  play cat RequestAttention
  voru gesture=TalkBend: Yes, {character.cat.name}, they brought her fish every day. Times have changed.
    de: Ja, {character.cat.name}, ihr brachte man täglich Fisch. Die Zeiten ändern sich.
    es: Sí, {character.cat.name}, a ella le traían pescado a diario. Eran otros tiempos.
    fr: Oui, {character.cat.name}, on lui apportait du poisson tous les jours. Les temps ont changé.
  cat surprised: Mrrp?
  voru worried gesture=TalkWrite: All right. Six sardines. But I want a receipt.
    de: Na gut. Sechs Sardinen. Aber ich will eine Quittung.
    es: Está bien. Seis sardinas. Pero quiero factura.
    fr: Bon, d'accord. Six sardines. Mais je veux un reçu.

also egypt-pyramid stars=3: Build a pyramid
    de: Eine Pyramide bauen
    es: Construir una pirámide
    fr: Bâtir une pyramide
  meet okoro egypt/pyramid
  voru worried gesture=TalkWatch: How long does a pyramid take?
    de: Wie lange braucht man für eine Pyramide?
    es: ¿Cuánto se tarda en hacer una pirámide?
    fr: Ça prend combien de temps, une pyramide ?
  choose egypt/pyramid
  watch egypt/pyramid/view amount=0.917 timeout=0
  okoro happy gesture=TalkPresent: Khufu took twenty years. But then, he didn't have {Player.Name}.
    de: Cheops brauchte zwanzig Jahre. Aber der hatte ja auch keine Hilfe von {Player.Name}.
    es: Keops tardó veinte años. Claro que él no tenía a {Player.Name}.
    fr: Khéops a mis vingt ans. Il faut dire qu'il n'avait pas {Player.Name}.

task egypt-palms stars=2: Plant an oasis
    de: Eine Oase anlegen
    es: Crear un oasis
    fr: Créer une oasis
  hold juniper WaterPlants
  meet juniper egypt/palms
  choose egypt/palms
  turn juniper egypt/palms timeout=0
  juniper gesture=WaterPlants: If the plants ask, this is Luxor. They've never travelled.
    de: Falls die Pflanzen fragen: Das hier ist Luxor. Sie sind noch nie verreist.
    es: Si las plantas preguntan, esto es Luxor. Nunca han viajado.
    fr: Si les plantes demandent, ici, c'est Louxor. Elles n'ont jamais voyagé.
  voru gesture=TalkWide: What glorious weather, here in Luxor!
    de: Was für ein herrliches Wetter, hier in Luxor!
    es: ¡Qué tiempo tan espléndido hace aquí en Luxor!
    fr: Quel temps splendide, ici, à Louxor !
  juniper happy gesture=TalkWhisper: Oh, you've got the touch, love. Look, he's asking if there's a beach.
    de: Oh, du hast ein Händchen dafür, Liebes. Die da fragt schon, ob es einen Strand gibt.
    es: Ay, qué mano tienes, cielo. Mira, esa está preguntando si hay playa.
    fr: Oh, tu as le don, ma belle. Regarde, celle-là demande s'il y a une plage.

also egypt-bench stars=2: Seat the guests of honour
    de: Plätze für die Ehrengäste schaffen
    es: Acomodar a los invitados de honor
    fr: Placer les invités d'honneur
  join barnaby egypt/bench-side egypt/bench
  choose egypt/bench
  sit barnaby egypt d180
  barnaby gesture=TalkThumb: That end's got the spring that shoots you through the skylight. For the man from the car park.
    de: Da drüben steckt die Sprungfeder, die einen durchs Oberlicht schießt. Für den Herrn vom Parkplatz.
    es: En ese lado está el muelle que te lanza por la claraboya. Para el señor del aparcamiento.
    fr: De ce côté-là, il y a le ressort qui t'expédie par la verrière. Pour le monsieur du parking.
  voru surprised gesture=TalkHead: That spring? Barnaby!
    de: Doch nicht etwa die Sprungfeder? Barnaby!
    es: ¿Ese muelle? ¡Barnaby!
    fr: Ce ressort-là ? Barnaby !
  barnaby happy gesture=TalkUp: He'll have a lovely view.
    de: Da hat er eine schöne Aussicht.
    es: Tendrá unas vistas preciosas.
    fr: Il aura une vue magnifique.
  get-up barnaby egypt/bench

task egypt-stage id=107 stars=3: Prepare for the opening
    de: Die Eröffnung vorbereiten
    es: Preparar la inauguración
    fr: Préparer l'inauguration
  set-to inspector egypt/stage
  choose egypt/stage
  lean-in voru inspector duration=1.5
  inspector thinking gesture=TalkBow: That leaves one defect on my list. It has been there since I was nine.
    de: Bleibt noch ein Mangel auf meiner Liste. Er steht dort, seit ich neun war.
    es: Queda un solo defecto en mi lista. Lleva ahí desde que yo tenía nueve años.
    fr: Il ne reste qu'un défaut sur ma liste. Il y figure depuis mes neuf ans.
  voru gesture=TalkPlate: Did you bring your screwdriver?
    de: Haben Sie Ihren Schraubenzieher dabei?
    es: ¿Ha traído el destornillador?
    fr: Vous avez votre tournevis ?
  inspector moved gesture=TalkHeart: I have carried it for fifty years.
    de: Den trage ich seit fünfzig Jahren bei mir.
    es: Lo llevo encima desde hace cincuenta años.
    fr: Je le porte sur moi depuis cinquante ans.

text hours-later: Three hours and one sardine later...
    de: Drei Stunden und eine Sardine später ...
    es: Tres horas y una sardina después...
    fr: Trois heures et une sardine plus tard...

task lark stars=5: Repair the Lark
    de: Die Lerche reparieren
    es: Arreglar la Alondra
    fr: Réparer l'Alouette
  join inspector lobby/plinth-side lobby/plinth-work
  watch lobby/plinth+lobby/plinth-side amount=0.94 timeout=0
  set lobby/plinth 3 timeout=0
  photograph pieces
  lean-in voru inspector padding=0.8
  inspector worried gesture=TalkCount: Wing, spring, cylinder, key. I have done this in my head every night.
    de: Flügel, Sprungfeder, Walze, Schlüssel. Im Kopf habe ich das jede Nacht geübt.
    es: Ala, muelle, cilindro, llave. La he montado mentalmente todas las noches.
    fr: Aile, ressort, cylindre, clé. Je l'ai réparée en pensée toutes les nuits.
  turn inspector lobby/plinth
  # The inspector attaches one wing without any trouble.
  lean-in voru inspector padding=0.3 duration=0.6
  play inspector Rummage timeout=0
  pause 0.43
  set lobby/plinth 5 timeout=0
  play voru Peer timeout=0
  pause 3.3
  caption hours-later
  light lobby 0.6 timeout=0
  light grounds 0.4 timeout=0
  pause 0.9
  # The Lark's wing closes, and the inspector leans back to look at the Lark.
  set lobby/plinth 4 timeout=0
  play inspector Mend timeout=0
  pause 1.1
  play voru TalkClasp timeout=0
  pause 3.9
  lean-in voru inspector duration=0.8
  inspector surprised gesture=TalkBack: There is something engraved inside. I never got this far.
    de: Innen ist etwas eingraviert. So weit bin ich damals nicht gekommen.
    es: Hay algo grabado dentro. Nunca llegué tan lejos.
    fr: Il y a quelque chose de gravé à l'intérieur. Je n'étais jamais allée si loin.
  find engraving
  voru moved gesture=TalkHeart: "To whoever takes this apart: well done. That is what a museum is for. Adelaide."
    de: „Wer immer dies zerlegt: Gut gemacht. Dafür ist ein Museum da. Adelaide.“
    es: «A quien desmonte esto: bien hecho. Para eso están los museos. Adelaide».
    fr: « À qui démontera ceci : bravo. C'est à cela que sert un musée. Adelaide. »
  lean-in voru inspector
  inspector sad gesture=TalkHands: I should like somebody else to wind her. My hands are not on duty.
    de: Aufziehen soll sie bitte jemand anders. Meine Hände sind gerade nicht im Dienst.
    es: Preferiría que le diera cuerda otra persona. Mis manos no están de servicio.
    fr: J'aimerais mieux que quelqu'un d'autre la remonte. Mes mains ne sont pas en service.
  voru happy gesture=TalkPresent: {Player.Name}, you found every piece of her. Will you do the honours?
    de: {Player.Name}, du hast jedes Teil von ihr gefunden. Dir gebührt die Ehre!
    es: {Player.Name}, has encontrado todas sus piezas. ¿Haces los honores?
    fr: {Player.Name}, tu as retrouvé toutes ses pièces. À toi l'honneur !
  Audio.PauseMusic
  wind winding
  wind winding-turning
  wind winding-turned
  # Design 2 of the plinth shows the Lark in her cage. The player sees it when the film is over.
  set lobby/plinth 2 timeout=0
  film lark
  # The sun rises while the Lark sings.
  light lobby 1 duration=9 timeout=0
  light grounds 1 duration=9 timeout=0
  play voru Excited timeout=0
  play inspector Clap timeout=1.9
  Audio.ResumeMusic
  music all
  lean-in voru inspector
  voru moved gesture=TalkGaze: So that's how it ends. Oh, Gran. You should have stayed awake.
    de: So geht es also aus. Ach, Oma. Wärst du doch wach geblieben.
    es: Conque así termina. Ay, abuela. Tendrías que haberte quedado despierta.
    fr: Alors, c'est comme ça que ça finit. Oh, mamie. Tu aurais dû rester éveillée.
  inspector moved gesture=TalkMoved: And I have been whistling it wrong for fifty years.
    de: Und ich habe es fünfzig Jahre lang falsch gepfiffen.
    es: Y yo llevo cincuenta años silbándolo mal.
    fr: Et moi qui le siffle de travers depuis cinquante ans.

task opening stars=5: Open the museum
    de: Das Museum eröffnen
    es: Inaugurar el museo
    fr: Ouvrir le musée
  at juniper lobby/lark-left fade_in=false
  at inspector lobby/lark-front fade_in=false
  at voru lobby/lark-right fade_in=false
  at barnaby lobby/lark-door fade_in=false
  at okoro lobby/lark-far fade_in=false
  at cat lobby/lark-knee fade_in=false
  face inspector voru
  face voru inspector
  face barnaby inspector
  face juniper inspector
  face okoro inspector
  face cat inspector
  hold inspector Clipboard
  watch lobby/lark-front+lobby/lark-right amount=0.94 duration=0.8 timeout=0
  inspector happy gesture=TalkWrite: Larkmoor Museum: passed. I have added an exclamation mark. It is my first.
    de: Larkmoor-Museum: bestanden. Ich habe ein Ausrufezeichen gesetzt. Mein erstes.
    es: Museo Larkmoor: aprobado. He añadido un signo de exclamación. Es el primero que pongo.
    fr: Musée Larkmoor : inspection réussie. J'ai ajouté un point d'exclamation. C'est mon premier.
  find report
  # The camera is so close that the visitors outside aren't visible yet.
  lean-in voru inspector duration=0.1
  inspector gesture=TalkPlate: And your flat, with balcony. I took the liberty of oiling the hinges.
    de: Und Ihre Wohnung, mit Balkon. Ich war so frei, die Scharniere zu ölen.
    es: Y aquí tiene su piso, con balcón. Me he tomado la libertad de engrasar las bisagras.
    fr: Et votre appartement, avec balcon. Je me suis permis d'huiler les gonds.
  put-away inspector
  line-up 2 3 4 5 6 7 8 9
  watch lobby/lark-front+lobby/lark-right amount=0.94 duration=0.8 timeout=0
  sound applause
  set lobby/confetti 1 timeout=0
  play inspector Clap timeout=0
  play cat Hop timeout=0
  play barnaby Clap timeout=0
  play juniper JoyHat timeout=0
  play okoro Dance timeout=0
  play voru Excited timeout=1.8
  lighten cafe
  lighten rome
  lighten geology
  set garden/gerald 1 timeout=0
  set garden/guest 1 timeout=0
  # The camera leaves the lobby before the confetti has fallen.
  Camera.ZoomOnWaypoint waypoint=garden/queue/view amount=0.9 duration=1.8 timeout=0
  move-up child 1
  move-up student 2
  move-up grandmother 3
  move-up tourist 4
  move-up visitor 5
  move-up lady 6
  move-up gentleman 7
  move-up traveller 8
  Camera.ZoomOnWaypoint waypoint=garden/queue/view amount=0.9 duration=0.2 timeout=0
  barnaby moved to=all gesture=TalkMoved: There's a queue. They'll bring mud in. Hundreds of them. I'm so happy.
    de: Da draußen stehen sie Schlange. Hunderte. Die tragen mir alle Dreck herein. Ich bin so glücklich.
    es: Hay cola. Me lo van a llenar todo de barro. Son cientos. Qué feliz soy.
    fr: Il y a la queue dehors. Des centaines de gens. Ils vont mettre de la boue partout. Je suis si heureux.
  Camera.ZoomOnWaypoint waypoint=garden/lanterns+garden/hedges amount=0.89 duration=1 timeout=1
  juniper happy to=all gesture=TalkPresent: Gerald's in the front row. He's put on a flower. He never does that.
    de: Gerald steht in der ersten Reihe. Er hat sich eine Blüte angesteckt. Das macht er sonst nie.
    es: Gerald está en primera fila. Se ha puesto una flor. Él, que nunca se arregla.
    fr: Gerald est au premier rang. Il s'est mis une fleur. Lui qui ne se fait jamais beau.
  # The first visitors come in, past Voru and Dr. Okoro. Barnaby is already at the shop.
  leave okoro fade_out=false
  leave voru fade_out=false
  leave barnaby fade_out=false
  leave juniper fade_out=false
  leave cat fade_out=false
  at okoro lobby/bench fade_in=false look_at_waypoint=lobby/lark-rim
  at voru lobby/middle-side fade_in=false
  at barnaby lobby/boards-side fade_in=false
  at cat lobby/rubbish-side fade_in=false
  at child lobby/lumber-side fade_in=false
  at student lobby/doorstep fade_in=false
  at grandmother garden/queue-2 fade_in=false
  at tourist garden/queue-3 fade_in=false
  at visitor garden/queue-4 fade_in=false
  sound door
  Camera.ZoomOnWaypoint waypoint=lobby/middle-side+lobby/door amount=0.91 duration=0 timeout=0
  run okoro lobby/lark-rim timeout=0
  run child lobby/shop timeout=0
  walk student lobby/lumber timeout=0.9
  lean-in okoro voru padding=0.8 duration=0.8 timeout=0.6
  face okoro voru
  face voru okoro
  okoro happy to=voru gesture=TalkAfar: They are asking for {character.rex.name}! By name! One of them, and I quote, wants to live here.
    de: Sie fragen nach {character.rex.name}! Namentlich! Ein Kind möchte, ich zitiere, hier wohnen.
    es: ¡Preguntan por {character.rex.name}! ¡Por su nombre! Una niña, y cito textualmente, quiere vivir aquí.
    fr: Ils demandent {character.rex.name} ! Par son nom ! Un enfant, et je cite, veut habiter ici.
  # The camera cuts to the visitors in the Jurassic hall. The T. rex has heard that they ask for it, and roars.
  marvel friend jurassic/rex-side
  marvel little-one jurassic/dig
  marvel pupil jurassic/rex-far
  # The aunt bends down to the little one.
  at aunt jurassic/rubble-side fade_in=false
  face aunt little-one
  play aunt Peer timeout=0
  Camera.ZoomOnWaypoint waypoint=jurassic/pterosaur-side+jurassic/rex-far amount=0.84 duration=0
  play friend Photograph timeout=0
  pause 0.6
  sound roar
  rouse jurassic/rex
  play little-one Excited timeout=0
  pause 0.4
  play pupil Clap timeout=0
  pause 1.4
  # Meanwhile, the main characters have gathered around the Lark.
  leave okoro fade_out=false
  leave voru fade_out=false
  leave barnaby fade_out=false
  at barnaby lobby/lark-door fade_in=false
  at okoro lobby/lark-far fade_in=false
  at voru lobby/lark-right fade_in=false
  at juniper lobby/lark-left fade_in=false
  at cat lobby/lark-knee fade_in=false
  face juniper okoro
  face okoro juniper
  face barnaby voru
  face inspector cat
  face cat inspector
  # Visitors stand at both ends of this group, and the smallest one in front.
  at student lobby/lark-guest fade_in=false
  at grandmother lobby/lark-guest-side fade_in=false
  at visitor lobby/lark-guest-end fade_in=false
  at child lobby/lark-child fade_in=false
  turn student lobby/plinth timeout=0
  face grandmother barnaby
  face visitor grandmother
  to-us child timeout=0
  Camera.ZoomOnWaypoint waypoint=lobby/lark/view amount=0.935 duration=0
  voru moved to=all gesture=TalkHeart: I said you could find anything, {Player.Name}. You found us a whole museum.
    de: Ich sagte ja, du findest alles, {Player.Name}. Sogar ein ganzes Museum.
    es: Dije que lo encontrabas todo, {Player.Name}. Y nos has encontrado un museo entero.
    fr: Je l'avais dit, {Player.Name} : tu retrouves tout. Tu nous as même retrouvé un musée entier.
  leave pupil fade_out=false
  leave gentleman fade_out=false
  leave lady fade_out=false
  leave tourist fade_out=false
  leave friend fade_out=false
  leave aunt fade_out=false
  leave little-one fade_out=false
  leave traveller fade_out=false
  # Everybody celebrates.
  music all
  sound applause
  face voru barnaby
  play voru JoySpin timeout=0
  play juniper Dance timeout=0
  play okoro Dance timeout=0
  play inspector Pet timeout=0
  play barnaby TalkMoved timeout=0
  play child Dance timeout=0
  play student Clap timeout=0
  play grandmother Clap timeout=0
  pause 2.6
  # A group picture for the player: the characters look at the camera and cheer.
  to-us student timeout=0
  to-us grandmother timeout=0
  to-us visitor timeout=0
  to-us child timeout=0
  to-us inspector timeout=0
  to-us okoro timeout=0
  to-us juniper timeout=0
  to-us barnaby timeout=0
  to-us voru
  play voru Wave timeout=0
  play student Wave timeout=0
  play visitor Clap timeout=0
  play grandmother Clap timeout=0
  play barnaby Clap timeout=0
  play juniper Clap timeout=0
  play okoro JoyHop timeout=0
  play child Excited timeout=0
  pause 1
  # The inspector has stopped stroking the cat, and claps until the end.
  play inspector Clap timeout=0
  pause 1.6

text opening-header: The Lark Sings Again
    de: Die Lerche singt wieder
    es: La Alondra vuelve a cantar
    fr: L'Alouette chante à nouveau
text opening-subheader: Museum saved; cars to make other plans
    de: Museum gerettet, Autos müssen umplanen
    es: El museo se salva; los coches tendrán que buscarse la vida
    fr: Le musée est sauvé, les voitures iront voir ailleurs
text opening-body: The queue reached the station. On Saturdays Mrs. Thistlewood will teach children to take things apart.
    de: Die Schlange reichte bis zum Bahnhof. Samstags zeigt Frau Thistlewood Kindern, wie man Dinge zerlegt.
    es: La cola llegaba hasta la estación. Los sábados, la señora Thistlewood enseñará a los niños a desmontar cosas.
    fr: La file allait jusqu'à la gare. Le samedi, Mme Thistlewood apprendra aux enfants à tout démonter.

task end-of-day-7 id=108 stars=0: End the Day
  leave grandmother fade_out=false
  leave student fade_out=false
  leave child fade_out=false
  leave visitor fade_out=false
  at inspector egypt/obelisk
  at juniper garden/beds-side
  at okoro jurassic/rex-side
  at voru lobby/bench fade_in=false
  sit voru lobby d180 timeout=0
  evening lobby
  come barnaby lobby/bench
  face barnaby voru
  evening-paper opening lobby
  voru thinking: Barnaby, what are all the other keys on your ring for?
    de: Barnaby, wofür sind eigentlich all die anderen Schlüssel an deinem Bund?
    es: Barnaby, ¿para qué son todas las demás llaves de tu llavero?
    fr: Barnaby, à quoi servent toutes les autres clés de ton trousseau ?
  barnaby worried gesture=TalkCap: Good night, Voru.
    de: Gute Nacht, Voru.
    es: Buenas noches, Voru.
    fr: Bonne nuit, Voru.
  set lobby/confetti 0 timeout=0
  # The visitors are placed in the rooms while the screen is dark, and are there when it gets light.
  screen DayEnd "DayEnd?phase=Sleep"
  first-party garden/fountain-side garden/bench garden/beds garden/bench-side garden/sign garden/hedges-side
  second-party jurassic/dig-side jurassic/triceratops-side jurassic/middle-back jurassic/nest-side jurassic/volcano jurassic/volcano-side
  at inspector lobby/clock fade_in=false
  leave voru fade_out=false
  at voru lobby/bench-side fade_in=false
  Core.EndNight timeout=0
  screen DayEnd "DayEnd?phase=Wake"
  # The camera flies once through all the restored rooms, and the Lark sings.
  Audio.PauseMusic
  sound lark
  fly garden
  pause 2.4
  walk child jurassic/middle max_duration=30 timeout=0
  fly jurassic
  first-party waterfall/bench waterfall/pond-side waterfall/lanterns waterfall/falls-side waterfall/flowers-side waterfall/middle-side
  pause 2.4
  walk student waterfall/bridge-side max_duration=30 timeout=0
  fly waterfall
  second-party egypt/sphinx-side egypt/jars egypt/scrolls-side egypt/sarcophagus egypt/stage-side egypt/jars-side
  pause 2.4
  walk little-one egypt/braziers-side max_duration=30 timeout=0
  fly egypt
  first-party lobby/corner lobby/desk-side lobby/windows-side lobby/middle-side lobby/plinth-side lobby/stairs-side
  pause 2.4
  Audio.ResumeMusic
  fly lobby
  pause 2.4
  screen GameComplete "FullscreenImage?imageAsset=[Asset:everybody]&animateStart=true&animateEnd=false"
  empty-the-museum

chatter voru-lark who=voru room=lobby after=lark
  walk voru lobby/plinth
  voru: Go on. Just once more.
    de: Na los. Nur noch einmal.
    es: Anda. Solo una vez más.
    fr: Allez. Encore une petite fois.

chatter inspector-clock who=inspector room=lobby after=lark
  walk inspector lobby/clock
  inspector: I wonder how that clock works.
    de: Wie diese Uhr wohl funktioniert?
    es: Me pregunto cómo funcionará ese reloj.
    fr: Je me demande comment marche cette horloge.
