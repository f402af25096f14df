# The waterfall, and Pip's den behind it. Bad news from the council.

day 5 room=waterfall
  milestone 33 energy=30
  milestone 66 coin=150
  milestone 100 coin=200 xray=1

task waterfall stars=2: Find the waterfall
    de: Den Wasserfall finden
    es: Encontrar la cascada
    fr: Trouver la cascade
  open waterfall
  gather barnaby waterfall
  show waterfall/falls
  barnaby: The mighty Larkmoor Falls. Wait for it... There. That was the drip.
    de: Die mächtigen Larkmoor-Fälle. Gleich kommt's ... Da. Das war der Tropfen.
    es: Las grandes cataratas de Larkmoor. Esperad... Ahí. Esa era la gota.
    fr: Les puissantes chutes de Larkmoor. Attendez... Voilà. C'était la goutte.
  frame voru barnaby
  voru: There's a cave up there. We'll have to work our way across.
    de: Da hinten ist eine Höhle. Wir müssen uns hinüberarbeiten.
    es: Allí hay una cueva. Tendremos que abrirnos paso.
    fr: Il y a une grotte, là-bas. Il va falloir se frayer un chemin.

task waterfall-logs stars=2: Shift the fallen tree
    de: Den umgestürzten Baum wegschaffen
    es: Apartar el árbol caído
    fr: Enlever l'arbre tombé
  meet juniper waterfall/logs
  juniper sad: Goodbye, Mildred. You'll make a lovely bookcase.
    de: Leb wohl, Mildred. Du wirst ein schönes Bücherregal.
    es: Adiós, Mildred. Serás una estantería preciosa.
    fr: Adieu, Mildred. Tu feras une très jolie bibliothèque.
  work juniper Dig waterfall/logs

task waterfall-floor stars=3: Lay a dry path
    de: Einen trockenen Weg anlegen
    es: Hacer un camino seco
    fr: Tracer un chemin au sec
  gather okoro waterfall
  okoro surprised: Tracks! A biped, elderly, wandering in circles. Oh. They're mine.
    de: Spuren! Ein Zweibeiner, betagt, läuft im Kreis. Oh. Das sind meine.
    es: ¡Huellas! Un bípedo, anciano, que anda en círculos. Ah. Son mías.
    fr: Des empreintes ! Un bipède, âgé, qui tourne en rond. Ah. Ce sont les miennes.
  cover waterfall/floor
  walk okoro waterfall/middle-back

also waterfall-walls stars=3: Scrub the rocks
    de: Die Felsen schrubben
    es: Fregar las rocas
    fr: Récurer les rochers
  gather barnaby waterfall
  cover waterfall/walls
  barnaby sad: That slime and I started here on the same day.
    de: Der Schleim und ich haben hier am selben Tag angefangen.
    es: Ese limo y yo entramos aquí el mismo día.
    fr: Cette vase et moi, on avait débuté ici le même jour.

task waterfall-pond stars=3: Dredge the pond
    de: Den Teich ausbaggern
    es: Dragar el estanque
    fr: Curer le bassin
  meet barnaby waterfall/pond
  choose waterfall/pond
  sound splash
  barnaby happy: My boot! There's hope for the postman yet.
    de: Mein Stiefel! Dann besteht noch Hoffnung für den Briefträger.
    es: ¡Mi bota! Aún hay esperanza para el cartero.
    fr: Ma botte ! Tout espoir n'est pas perdu pour le facteur.

also waterfall-flowers stars=2: Replace the nettles
    de: Die Brennnesseln ersetzen
    es: Sustituir las ortigas
    fr: Remplacer les orties
  meet juniper waterfall/flowers
  juniper: They don't mean to sting. They just find it hard to meet people.
    de: Sie meinen es nicht böse. Sie tun sich nur schwer mit Nähe.
    es: No pican con mala intención. Es que les cuesta hacer amigos.
    fr: Elles ne piquent pas exprès. Elles ont juste du mal avec le contact.
  choose waterfall/flowers

task waterfall-bridge stars=3: Build a bridge
    de: Eine Brücke bauen
    es: Construir un puente
    fr: Construire un pont
  meet inspector waterfall/bridge
  hold inspector Clipboard
  choose waterfall/bridge
  inspector: The car park people have ordered their paint. I thought you should know.
    de: Die Parkplatzleute haben schon die Farbe bestellt. Ich dachte, das sollten Sie wissen.
    es: Los del aparcamiento ya han encargado la pintura. Pensé que debía saberlo.
    fr: Les gens du parking ont commandé leur peinture. J'ai pensé que vous deviez le savoir.
  sound whistler
  voru thinking: That's kind of you. What's that tune you're humming?
    de: Nett von Ihnen. Was summen Sie da eigentlich?
    es: Muy amable. ¿Qué es eso que tararea?
    fr: C'est gentil. Quel est cet air que vous fredonnez ?
  inspector worried: I do not hum. It is the drains.
    de: Ich summe nicht. Das sind die Rohre.
    es: Yo no tarareo. Son las cañerías.
    fr: Je ne fredonne pas. Ce sont les canalisations.
  exit inspector waterfall/door

task waterfall-sauropod stars=3: Lift the sauropod's head
    de: Den Langhals aufrichten
    es: Levantar la cabeza del saurópodo
    fr: Redresser le sauropode
  meet okoro waterfall/sauropod
  okoro worried: Nine metres of stiff neck. Imagine the scarf.
    de: Neun Meter steifer Hals. Was das an Schal kostet.
    es: Nueve metros de tortícolis. Imagínense la bufanda.
    fr: Neuf mètres de torticolis. Imaginez l'écharpe.
  choose waterfall/sauropod

also waterfall-gazebo stars=3: Raise the pavilion
    de: Den Pavillon errichten
    es: Levantar el cenador
    fr: Relever le kiosque
  meet barnaby waterfall/gazebo
  choose waterfall/gazebo
  barnaby thinking: A roof with no hole. Where am I meant to put the bucket?
    de: Ein Dach ohne Loch. Und wo soll jetzt der Eimer hin?
    es: Un tejado sin goteras. ¿Y dónde pongo yo el cubo?
    fr: Un toit sans trou. Et je le mets où, mon seau ?

task waterfall-bench stars=2: Make a seat with a view
    de: Einen Platz mit Aussicht schaffen
    es: Poner un asiento con vistas
    fr: Installer un banc avec vue
  join juniper waterfall/bench-side waterfall/bench
  choose waterfall/bench
  sit juniper waterfall d180
  juniper happy: Sit still long enough and a robin will move in.
    de: Wer lange genug still sitzt, bekommt ein Rotkehlchen als Untermieter.
    es: Si te quedas un buen rato sin moverte, te anida un petirrojo.
    fr: Reste assez longtemps sans bouger, et un rouge-gorge emménage.
  get-up juniper waterfall/bench

also waterfall-lanterns stars=2: Set out lanterns
    de: Laternen aufstellen
    es: Colocar farolillos
    fr: Disposer des lanternes
  meet cat waterfall/lanterns
  voru thinking: Who knocked all these over?
    de: Wer hat die denn alle umgeworfen?
    es: ¿Quién los ha tirado todos?
    fr: Qui les a toutes renversées ?
  cat happy: Prrrr.
    de: Schnurrr.
    es: Rrrrr.
    fr: Ronron.
  choose waterfall/lanterns

task waterfall-pump stars=3: Repair the pump
    de: Die Pumpe reparieren
    es: Reparar la bomba
    fr: Réparer la pompe
  meet barnaby waterfall/pump
  barnaby surprised: Somebody's laid out all the parts in the night. In order. With labels.
    de: Jemand hat heute Nacht alle Teile bereitgelegt. Der Reihe nach. Mit Schildchen.
    es: Alguien ha colocado las piezas esta noche. En orden. Con etiquetas.
    fr: Quelqu'un a aligné toutes les pièces cette nuit. Dans l'ordre. Étiquetées.
  voru happy: Our ghost is on our side!
    de: Unser Gespenst hält zu uns!
    es: ¡El fantasma está de nuestra parte!
    fr: Notre fantôme est de notre côté !
  choose waterfall/pump

task waterfall-falls stars=4: Turn on the waterfall
    de: Den Wasserfall aufdrehen
    es: Abrir la cascada
    fr: Faire couler la cascade
  meet juniper waterfall/falls
  shake duration=1.5
  choose waterfall/falls
  sound splash
  play juniper Excited
  juniper happy: Drinks are on the house, everyone!
    de: Die Runde geht aufs Haus, ihr Lieben!
    es: ¡Barra libre para todas!
    fr: Tournée générale, les filles !

task waterfall-grotto stars=3: Explore the cave
    de: Die Höhle erkunden
    es: Explorar la cueva
    fr: Explorer la grotte
  meet barnaby waterfall/grotto
  choose waterfall/grotto
  sound shimmer
  voru surprised: A den! Half an alarm clock, a toy screwdriver, and the Lark's music cylinder.
    de: Ein Versteck! Ein halber Wecker, ein Spielzeugschraubenzieher und die Walze der Lerche.
    es: ¡Un escondite! Medio despertador, un destornillador de juguete y el cilindro de la Alondra.
    fr: Une cachette ! Un demi-réveil, un tournevis d'enfant et le cylindre de l'Alouette.
  voru sad: "They have shut the museum and it is my fault. I buried her like a queen. Pip."
    de: „Sie haben das Museum zugemacht und ich bin schuld. Ich habe sie wie eine Königin begraben. Pip.“
    es: «Han cerrado el museo por mi culpa. La he enterrado como a una reina. Pip».
    fr: « Ils ont fermé le musée et c'est ma faute. Je l'ai enterrée comme une reine. Pip. »
  barnaby sad: Oh, the poor mite. All this time.
    de: Ach, das arme Würmchen. All die Jahre.
    es: Ay, criatura. Todos estos años.
    fr: Oh, pauvre bout de chou. Tout ce temps.

task end-of-day-5 id=105 stars=0: End the Day
  tour waterfall
  gather okoro waterfall
  dusk
  okoro thinking: Like a queen? In my other department we have just the box for that.
    de: Wie eine Königin? In meiner anderen Abteilung haben wir dafür die passende Kiste.
    es: ¿Como a una reina? En mi otro departamento tenemos justo la caja para eso.
    fr: Comme une reine ? Dans mon autre département, nous avons justement la boîte qu'il faut.
  voru happy: Egypt! Two days left, {Player.Name}.
    de: Ägypten! Noch zwei Tage, {Player.Name}.
    es: ¡Egipto! Quedan dos días, {Player.Name}.
    fr: L'Égypte ! Plus que deux jours, {Player.Name}.
  next-morning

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
    fr: On inspire bien fort. Et on photosynthétise.
