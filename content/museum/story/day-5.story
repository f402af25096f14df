# Day 5: The waterfall, and behind it the hiding place of Pip, the child who took the Lark apart. In the evening, all seems
# lost.

day 5 room=waterfall
  milestone 33 energy=30
  milestone 66 coin=150
  milestone 80 coin=200 xray=1

task waterfall stars=2: Find the waterfall
    de: Den Wasserfall finden
    es: Encontrar la cascada
    fr: Trouver la cascade
  fix jurassic/boards timeout=0
  open waterfall
  gather barnaby waterfall
  show waterfall/falls
  barnaby gesture=TalkPresent: The mighty Larkmoor Falls. Wait for it... There. That was the drip.
    de: Die mächtigen Larkmoor-Fälle. Gleich kommt's ... Da. Das war der Tropfen.
    es: Las imponentes cataratas de Larkmoor. Esperad... Ahí. Esa ha sido la gota.
    fr: Les grandioses chutes de Larkmoor. Attendez... Voilà. C'était la goutte.
  turn voru waterfall/grotto timeout=0
  voru gesture=TalkUp: There's a cave up there. We'll have to work our way across.
    de: Da oben ist eine Höhle. Bis dahin müssen wir uns durchkämpfen.
    es: Allí arriba hay una cueva. Tendremos que abrirnos paso.
    fr: Il y a une grotte, là-haut. Il va falloir se frayer un chemin.
  lean-in voru barnaby padding=1 duration=1
  barnaby gesture=TalkThumb: I'll bring the bucket.
    de: Ich hole den Eimer.
    es: Voy a por el cubo.
    fr: Je prends le seau.

task waterfall-logs stars=2: Move the fallen tree
    de: Den umgestürzten Baum wegschaffen
    es: Apartar el árbol caído
    fr: Dégager l'arbre tombé
  hold juniper Saw
  meet juniper waterfall/logs
  juniper sad gesture=Wave: Goodbye, Mildred. You'll make a lovely bookcase.
    de: Leb wohl, Mildred. Aus dir wird ein schönes Bücherregal.
    es: Adiós, Mildred. Serás una estantería preciosa.
    fr: Adieu, Mildred. Tu feras une très jolie bibliothèque.
  voru sad gesture=TalkPlate: Were you close?
    de: Standet ihr euch nahe?
    es: ¿Erais amigas?
    fr: Vous étiez proches ?
  juniper gesture=TalkShrug: Not yet, love. You can't rush an oak. We'd only just finished with the weather.
    de: Noch nicht, Liebes. Eichen darf man nicht drängen. Wir waren gerade erst mit dem Wetter durch.
    es: Todavía no, cielo. A un roble no se le mete prisa. Apenas habíamos terminado de hablar del tiempo.
    fr: Pas encore, ma belle. Un chêne, ça ne se brusque pas. On en était encore à la pluie et au beau temps.
  clear juniper Saw waterfall/logs

task waterfall-floor stars=3: Build a dry path
    de: Einen trockenen Weg anlegen
    es: Hacer un camino sin charcos
    fr: Aménager un chemin au sec
  gather okoro waterfall
  okoro surprised gesture=TalkPalms: Tracks! Nobody move!
    de: Spuren! Keiner bewegt sich!
    es: ¡Huellas! ¡Que nadie se mueva!
    fr: Des traces ! Que personne ne bouge !
  find tracks
  okoro thinking gesture=Pet: An elderly biped, wandering in circles. Oh. The footprints are mine.
    de: Ein Zweibeiner, betagt, läuft im Kreis. Oh. Das sind ja meine Spuren.
    es: Un bípedo anciano que camina en círculos. Ah. Son mis propias huellas.
    fr: Un bipède, âgé, qui tourne en rond. Oh. Ce sont mes propres traces.
  voru thinking gesture=TalkDown: And these?
    de: Und die hier?
    es: ¿Y estas?
    fr: Et celles-ci ?
  okoro gesture=TalkFinger: Sensible heels, walks dead straight, turns at right angles. Not, I fear, a scholar.
    de: Vernünftige Absätze, geht schnurgerade, biegt im rechten Winkel ab. Kein Gelehrter, fürchte ich.
    es: Tacón discreto, camina en línea recta, gira en ángulo recto. Me temo que no es una erudita.
    fr: Talons raisonnables, marche bien droit, tourne à angle droit. Ce n'est pas, je le crains, une savante.
  cover waterfall/floor

also waterfall-walls stars=3: Scrub the rocks
    de: Die Felsen schrubben
    es: Limpiar las rocas
    fr: Nettoyer les rochers
  meet barnaby waterfall/grotto
  turn barnaby waterfall/grotto timeout=0
  play barnaby Rub timeout=2
  cover waterfall/walls
  barnaby sad gesture=TalkHeart: That slime and I started here on the same day.
    de: Der Schleim und ich haben hier am selben Tag angefangen.
    es: Ese verdín y yo empezamos aquí el mismo día.
    fr: Cette algue et moi, on a débuté ici le même jour.
  voru gesture=TalkHip: You've aged better.
    de: Du hast dich besser gehalten.
    es: Tú te conservas mejor.
    fr: Tu as mieux vieilli qu'elle.
  barnaby gesture=TalkShrug: The slime got the pay rise.
    de: Die Gehaltserhöhung hat der Schleim bekommen.
    es: Pero la subida de sueldo se la llevó el verdín.
    fr: Mais c'est l'algue qui a eu l'augmentation.

task waterfall-pond stars=3: Dredge the pond
    de: Den Teich ausbaggern
    es: Dragar el estanque
    fr: Nettoyer le bassin
  set-to barnaby waterfall/pond
  turn voru waterfall/pond
  voru worried gesture=TalkDown: How deep is it?
    de: Wie tief ist der Teich?
    es: ¿Es muy hondo?
    fr: C'est profond ?
  barnaby gesture=TalkCap: Nobody's ever come back to say.
    de: Es ist noch keiner zurückgekommen, um es zu erzählen.
    es: Nadie ha vuelto para contarlo.
    fr: Personne n'est jamais revenu pour le raconter.
  choose waterfall/pond
  turn barnaby waterfall/pond timeout=0
  play barnaby Rummage timeout=2.4
  sound splash
  hold barnaby Boot
  barnaby happy: My boot! There's hope for the postman yet.
    de: Mein Stiefel! Dann besteht noch Hoffnung für den Briefträger.
    es: ¡Mi bota! Aún hay esperanza para el cartero.
    fr: Ma botte ! Tout espoir n'est pas perdu pour le facteur.
  put-away barnaby

also waterfall-flowers stars=2: Replace the nettles
    de: Blumen statt Brennnesseln pflanzen
    es: Cambiar las ortigas por flores
    fr: Remplacer les orties par des fleurs
  set-to juniper waterfall/flowers
  juniper gesture=TalkHeart: They don't mean to sting. They just find it hard to meet people.
    de: Sie meinen es nicht böse. Sie tun sich nur schwer mit Nähe.
    es: No pican con mala intención. Es que les cuesta hacer amigos.
    fr: Elles ne piquent pas exprès. Elles ont juste du mal avec le contact.
  voru gesture=TalkShrug: Where will they go?
    de: Wo kommen sie hin?
    es: ¿Adónde irán?
    fr: Elles iront où ?
  juniper happy gesture=TalkFly: They're moving behind the shed, poor loves. I've promised them butterflies.
    de: Sie ziehen hinter den Schuppen, die Armen. Ich habe ihnen Schmetterlinge versprochen.
    es: Se mudan detrás del cobertizo, pobrecitas. Les he prometido mariposas.
    fr: Elles déménagent derrière la remise, les pauvres petites. Je leur ai promis des papillons.
  choose waterfall/flowers

task waterfall-bridge stars=3: Build a bridge
    de: Eine Brücke bauen
    es: Construir un puente
    fr: Construire un pont
  set-to inspector waterfall/bridge
  hold inspector Clipboard
  choose waterfall/bridge
  lean-in voru inspector padding=1.2 duration=1
  inspector gesture=TalkWatch: The council votes on your car park tonight. They have already ordered the paint.
    de: Der Stadtrat stimmt heute Abend über Ihren Parkplatz ab. Die Farbe ist schon bestellt.
    es: El ayuntamiento vota esta noche lo de su aparcamiento. Ya han encargado la pintura.
    fr: Le conseil municipal vote ce soir sur votre parking. La peinture est déjà commandée.
  voru worried gesture=TalkHead: But the inspection isn't till the day after tomorrow!
    de: Aber die Inspektion ist doch erst übermorgen!
    es: ¡Pero si la inspección es pasado mañana!
    fr: Mais l'inspection n'est qu'après-demain !
  inspector worried gesture=TalkShrug: I pointed that out. They ordered more paint.
    de: Darauf habe ich hingewiesen. Man hat Farbe nachbestellt.
    es: Así lo hice constar. Encargaron más pintura.
    fr: Je l'ai fait remarquer. Ils ont commandé encore plus de peinture.
  sound whistler
  lean-in voru inspector padding=0.6
  voru thinking gesture=TalkEar: What's that tune you're humming?
    de: Was summen Sie da eigentlich für eine Melodie?
    es: ¿Qué es eso que tararea?
    fr: Quel est cet air que vous fredonnez ?
  turn inspector waterfall/pond timeout=0
  inspector worried gesture=TalkDown: I do not hum. It is the drains.
    de: Ich summe nicht. Das sind die Rohre.
    es: Yo no tarareo. Son las cañerías.
    fr: Je ne fredonne pas. Ce sont les canalisations.
  # The inspector leaves over the new bridge.
  walk inspector waterfall/pump-side timeout=3
  leave inspector

task waterfall-sauropod stars=3: Lift the sauropod's head
    de: Den Langhals aufrichten
    es: Levantar la cabeza del saurópodo
    fr: Relever la tête du sauropode
  meet okoro waterfall/sauropod
  okoro worried gesture=TalkUp: Nine metres of stiff neck. Imagine the scarf.
    de: Neun Meter steifer Hals. Stellen Sie sich den Schal vor.
    es: Nueve metros de tortícolis. Imagínense la bufanda.
    fr: Neuf mètres de torticolis. Imaginez l'écharpe.
  choose waterfall/sauropod
  turn okoro waterfall/sauropod timeout=0
  okoro happy gesture=TalkAfar: There! From that height he can see, on a clear day, as far as the Cretaceous.
    de: So! Von da oben sieht er, bei klarem Wetter, bis in die Kreidezeit.
    es: ¡Listo! Desde ahí arriba alcanza a ver, en un día claro, hasta el Cretácico.
    fr: Voilà ! De là-haut, il voit, par temps clair, jusqu'au Crétacé.
  turn voru waterfall/sauropod timeout=0
  frame voru okoro timeout=0
  voru gesture=TalkThumb: Then he can warn us when the council comes.
    de: Dann kann er uns warnen, wenn der Stadtrat kommt.
    es: Así podrá avisarnos cuando vengan los del ayuntamiento.
    fr: Comme ça, il pourra nous prévenir quand les gens de la mairie arriveront.

also waterfall-gazebo stars=3: Put up the pavilion
    de: Den Pavillon errichten
    es: Levantar el cenador
    fr: Monter le kiosque
  join barnaby waterfall/gazebo waterfall/gazebo-step
  choose waterfall/gazebo
  sit barnaby waterfall/gazebo d180 timeout=0.8
  barnaby thinking gesture=TalkUp: A roof with no hole. Where am I meant to put the bucket?
    de: Ein Dach ohne Loch. Und wo soll jetzt der Eimer hin?
    es: Un tejado sin goteras. ¿Y dónde pongo yo el cubo?
    fr: Un toit sans trou. Et je le mets où, mon seau ?
  voru gesture=TalkPlate: You could give it a holiday.
    de: Gib ihm doch mal frei.
    es: Podrías darle vacaciones.
    fr: Donne-lui donc un jour de congé.
  barnaby worried gesture=TalkShrug: It wouldn't know what to do.
    de: Er wüsste nichts mit sich anzufangen.
    es: No sabría en qué entretenerse.
    fr: Il ne saurait pas quoi faire.
  get-up barnaby waterfall/gazebo-step

task waterfall-bench stars=2: Add a bench with a view
    de: Eine Bank mit Aussicht aufstellen
    es: Poner un banco con vistas
    fr: Installer un banc avec vue
  join juniper waterfall/bench-side waterfall/bench
  choose waterfall/bench
  sit juniper waterfall d180
  # The robin is there even before Voru asks how long it takes.
  set waterfall/robin 1 timeout=0
  juniper happy gesture=TalkFinger: Sit still long enough and a robin will move in.
    de: Wer lange genug still sitzt, bekommt ein Rotkehlchen als Untermieter.
    es: Si te quedas un buen rato sin moverte, se te instala un petirrojo.
    fr: Si tu restes assez longtemps sans bouger, un rouge-gorge viendra s'installer.
  voru gesture=TalkWatch: How long, exactly?
    de: Wie lange genau?
    es: ¿Cuánto rato exactamente?
    fr: Combien de temps, au juste ?
  turn voru waterfall/robin timeout=0
  juniper gesture=TalkHush: Hush, love. He's measuring up for curtains.
    de: Pst, Liebes. Der Kleine nimmt gerade Maß für die Vorhänge.
    es: Chsss, cielo. Está tomando medidas para las cortinas.
    fr: Chut, ma belle. Il prend les mesures pour les rideaux.
  get-up juniper waterfall/bench

also waterfall-lanterns stars=2: Put up some lanterns
    de: Laternen aufstellen
    es: Colocar farolillos
    fr: Installer des lanternes
  meet cat waterfall/lanterns
  voru thinking gesture=TalkHips: Who knocked all these over?
    de: Wer hat denn die Laternen umgeworfen?
    es: ¿Quién ha tirado los farolillos?
    fr: Qui a renversé les lanternes ?
  cat happy: Prrrr.
    de: Schnurrr.
    es: Prrrr.
    fr: Ronron.
  voru gesture=TalkShrug: I see. No regrets at all.
    de: Aha. Nicht die Spur von Reue.
    es: Ya veo. Ni pizca de remordimiento.
    fr: Je vois. Pas l'ombre d'un remords.
  choose waterfall/lanterns

task waterfall-pump stars=3: Repair the pump
    de: Die Pumpe reparieren
    es: Reparar la bomba de agua
    fr: Réparer la pompe
  set waterfall/parts 1 timeout=0
  set-to barnaby waterfall/pump
  turn barnaby waterfall/parts timeout=0
  watch waterfall/parts/view amount=1 duration=0.5 timeout=0
  barnaby surprised gesture=TalkDown: Somebody's laid out all the parts overnight. In order. With labels.
    de: Jemand hat heute Nacht alle Teile bereitgelegt. Der Reihe nach. Mit Schildchen.
    es: Alguien ha dejado preparadas todas las piezas esta noche. Por orden. Con etiquetas.
    fr: Quelqu'un a aligné toutes les pièces cette nuit. Dans l'ordre. Avec des étiquettes.
  find parts
  voru happy gesture=TalkFists: Our ghost is on our side!
    de: Unser Gespenst hält zu uns!
    es: ¡Nuestro fantasma está de nuestra parte!
    fr: Notre fantôme est de notre côté !
  barnaby gesture=TalkHeart: This one says "Not a doorstop, Barnaby".
    de: Auf dem hier steht: „Kein Türstopper, Barnaby“.
    es: En esta pone: «No es para calzar puertas, Barnaby».
    fr: Sur celle-ci, il y a écrit : « Pas pour caler les portes, Barnaby ».
  set waterfall/parts 0 timeout=0
  choose waterfall/pump

task waterfall-falls stars=4: Turn on the waterfall
    de: Den Wasserfall aufdrehen
    es: Poner en marcha la cascada
    fr: Faire couler la cascade
  join juniper waterfall/valve-side waterfall/valve
  turn juniper waterfall/valve timeout=0
  juniper gesture=TalkHush: Gently, now. It's only shy.
    de: Ganz sachte. Er ist nur schüchtern.
    es: Con cuidado. Es que es tímida.
    fr: Tout doux. Elle est juste timide.
  Camera.ZoomOnWaypoint waypoint=waterfall/valve amount=1 duration=0.6 timeout=0
  turn juniper waterfall/valve
  # At first the valve sticks, and then it turns.
  play juniper Crank timeout=0.95
  set waterfall/valve 1 timeout=0
  pause 0.7
  shake timeout=0
  pause 1.5
  choose waterfall/falls
  sound splash
  # Juniper and Voru run to the shore, and the water falls behind them.
  watch waterfall/falls/view amount=0.765 duration=0.8 timeout=0
  run juniper waterfall/shore timeout=0
  run voru waterfall/shore-side timeout=1.8
  watch waterfall/falls/view amount=0.765 duration=0.2 timeout=0
  juniper happy gesture=TalkWide: Drinks are on the house, everyone!
    de: Die Runde geht aufs Haus, ihr Lieben!
    es: ¡Una ronda para todos, invita la casa!
    fr: Tournée générale, c'est la maison qui offre !
  walk voru waterfall/shore-side
  face voru juniper
  face juniper voru
  watch waterfall/shore/view amount=0.9 duration=1.2 timeout=0
  voru surprised gesture=TalkEar: What? I can't hear a thing!
    de: Was? Ich höre kein Wort!
    es: ¿Qué? ¡No oigo nada!
    fr: Quoi ? Je n'entends rien !
  watch waterfall/shore/view amount=0.92 duration=1.5 timeout=0
  voru thinking gesture=TalkUp: Nobody would hear you cry in here... {Player.Name}, the cave!
    de: Hier hört einen keiner weinen ... {Player.Name}, die Höhle!
    es: Aquí nadie te oiría llorar... ¡{Player.Name}, la cueva!
    fr: Ici, on peut pleurer sans que personne n'entende... {Player.Name}, la grotte !

task waterfall-grotto id=143518023 stars=3: Explore the cave
    de: Die Höhle erkunden
    es: Explorar la cueva
    fr: Explorer la grotte
  set-to barnaby waterfall/grotto
  barnaby thinking gesture=TalkFly: I nailed that up the week we shut. There was sniffling. I thought it was bats.
    de: Die habe ich zugenagelt, als wir zumachten. Da drin hat was geschnieft. Ich dachte, es wären Fledermäuse.
    es: Clavé esas tablas la semana que cerramos. Se oían sollozos. Creí que eran murciélagos.
    fr: J'ai condamné cette grotte la semaine de la fermeture. Ça reniflait. J'ai cru que c'étaient des chauves-souris.
  turn voru waterfall/cave-boards timeout=0.3
  play voru Tug timeout=2
  shake timeout=0
  fix waterfall/cave-boards
  find den
  lean-in voru barnaby duration=0.5
  voru surprised gesture=TalkClasp: The Lark's music cylinder! That's her song, Barnaby. All of it.
    de: Die Musikwalze der Lerche! Das ist ihr Lied, Barnaby. Das ganze.
    es: ¡El cilindro musical de la Alondra! Es su canción, Barnaby. Entera.
    fr: Le cylindre à musique de l'Alouette ! C'est sa chanson, Barnaby. En entier.
  lean-in voru barnaby padding=0.6
  voru sad gesture=TalkSleep: And Pip drew her asleep, with a crown and a heart. Buried like a queen.
    de: Und Pip hat sie schlafend gemalt, mit Krone und Herz. Begraben wie eine Königin.
    es: Y Pip la dibujó dormida, con una corona y un corazón. Enterrada como una reina.
    fr: Et Pip l'a dessinée endormie, avec une couronne et un cœur. Enterrée comme une reine.
  barnaby sad gesture=TalkChild: Oh, the poor mite. All this time.
    de: Ach, das arme Würmchen. All die Jahre.
    es: Ay, pobre criatura. Todo este tiempo.
    fr: Oh, le pauvre bout de chou. Tout ce temps.
  voru gesture=TalkHeart: Make it a kind place, {Player.Name}. Whatever you like.
    de: Mach einen freundlichen Ort daraus, {Player.Name}. Ganz wie du willst.
    es: Que sea un sitio acogedor, {Player.Name}. Como tú quieras.
    fr: Fais-en un endroit accueillant, {Player.Name}. Comme tu veux.
  choose waterfall/grotto
  to-us barnaby
  barnaby thinking gesture=TalkPlate: I'll leave a light on. In case Pip comes back.
    de: Ich lasse ein Licht an. Falls Pip wiederkommt.
    es: Dejaré una luz encendida. Por si vuelve Pip.
    fr: Je vais laisser une lumière allumée. Au cas où Pip reviendrait.
  lean-in voru barnaby
  voru gesture=TalkElbow: After all these years?
    de: Nach all den Jahren?
    es: ¿Después de tantos años?
    fr: Après toutes ces années ?
  barnaby moved gesture=TalkHeart: Especially after all these years.
    de: Gerade nach all den Jahren.
    es: Sobre todo después de tantos años.
    fr: Surtout après toutes ces années.

text vote-header: Car Park Wins by One Vote
    de: Parkplatz siegt mit einer Stimme Mehrheit
    es: El aparcamiento gana por un voto
    fr: Le parking l'emporte d'une voix
text vote-subheader: Museum to close before it opens
    de: Museum schließt, bevor es öffnet
    es: El museo cerrará antes de abrir
    fr: Le musée fermera avant d'avoir ouvert
text vote-body: The diggers come tomorrow evening. "It breaks my heart," said the mayor, choosing his parking space.
    de: Morgen Abend kommen die Bagger. „Es bricht mir das Herz“, sagte der Bürgermeister und suchte sich schon mal einen Parkplatz aus.
    es: Las excavadoras llegan mañana por la tarde. «Me parte el corazón», dijo el alcalde, eligiendo plaza de aparcamiento.
    fr: Les pelleteuses arrivent demain soir. « Ça me brise le cœur », a dit le maire en choisissant sa place de parking.

text sleepless: That night nobody slept. Not even the cat.
    de: In dieser Nacht schlief niemand. Nicht einmal der Kater.
    es: Aquella noche no durmió nadie. Ni siquiera el gato.
    fr: Cette nuit-là, personne n'a dormi. Pas même le chat.

task end-of-day-5 id=105 stars=0: End the Day
  evening waterfall
  join okoro waterfall/bench waterfall/bench-side
  lean-in voru okoro duration=0.5
  okoro thinking gesture=TalkThumb: Like a queen? In my other department, if it's still there, we have just the box for that.
    de: Wie eine Königin? In meiner anderen Abteilung, falls es sie noch gibt, haben wir dafür die passende Kiste.
    es: ¿Como una reina? En mi otro departamento, si aún existe, tenemos la caja perfecta para eso.
    fr: Comme une reine ? Dans mon autre département, s'il existe encore, nous avons justement la boîte qu'il faut.
  voru happy gesture=JoyFists: Egypt! We're going to make it, {Player.Name}!
    de: Ägypten! Wir schaffen es, {Player.Name}!
    es: ¡Egipto! ¡Lo vamos a conseguir, {Player.Name}!
    fr: L'Égypte ! On va y arriver, {Player.Name} !
  celebrate
  sit voru waterfall d180 timeout=0
  evening-paper vote waterfall
  walk okoro waterfall/bench timeout=0
  lean-in voru okoro padding=0.6
  voru sad gesture=TalkSad: No inspection. No museum. No flat.
    de: Keine Inspektion. Kein Museum. Keine Wohnung.
    es: Ni inspección. Ni museo. Ni piso.
    fr: Pas d'inspection. Pas de musée. Pas d'appartement.
  okoro sad gesture=TalkSad: I have studied extinctions all my life. It never occurred to me to attend one.
    de: Mein Leben lang habe ich das Aussterben erforscht. Dass ich einmal dabei bin, hätte ich nie gedacht.
    es: Llevo toda la vida estudiando extinciones. Jamás pensé que asistiría a una.
    fr: J'ai étudié les extinctions toute ma vie. Jamais je n'aurais pensé assister à l'une d'elles.
  voru sad gesture=TalkHeart: Be honest, {Player.Name}. Should we stop?
    de: Sei ehrlich, {Player.Name}. Sollen wir aufhören?
    es: Dime la verdad, {Player.Name}. ¿Nos rendimos?
    fr: Dis-moi la vérité, {Player.Name}. On arrête ?
  light waterfall 0.35 timeout=0
  pause 2.5
  caption sleepless
  pause 1.2
  next-morning okoro waterfall/middle-side waterfall/exit waterfall/middle

chatter cat-pond who=cat room=waterfall after=waterfall-pond
  walk cat waterfall/pond-side
  to-us cat
  cat: Mrrp?

chatter juniper-mist who=juniper room=waterfall after=waterfall-falls
  walk juniper waterfall/flowers-side
  to-us juniper
  juniper: Deep breaths, everyone. And photosynthesise.
    de: Tief einatmen, alle zusammen. Und jetzt: Fotosynthese.
    es: Respirad hondo. Y ahora, fotosíntesis.
    fr: On inspire à fond. Et on photosynthétise.
