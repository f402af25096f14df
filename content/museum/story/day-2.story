# Day 2: Inspector Thistlewood comes, and knows more about the museum than she should. At night, somebody whistles.

day 2 room=lobby
  milestone 50 energy=20
  milestone 80 coin=150 scanner=1

task lobby-windows stars=2: Uncover the windows
    de: Die Bretter von den Fenstern nehmen
    es: Destapar las ventanas
    fr: Dégager les fenêtres
  # At these waypoints, neither of the two stands in front of a window.
  join barnaby lobby/hideout lobby/windows-side
  barnaby sad gesture=TalkSad: I put those boards up myself. People kept looking in and sighing.
    de: Die Bretter habe ich selbst angenagelt. Ständig hat jemand hereingeschaut und geseufzt.
    es: Esas tablas las puse yo. La gente se asomaba y suspiraba.
    fr: C'est moi qui ai cloué ces planches. Les gens n'arrêtaient pas de regarder à l'intérieur en soupirant.
  choose lobby/windows
  voru happy gesture=TalkWide: Sunshine! Birds! A lady with a clipboard!
    de: Sonne! Vögel! Eine Dame mit Klemmbrett!
    es: ¡Sol! ¡Pájaros! ¡Una señora con una carpeta!
    fr: Du soleil ! Des oiseaux ! Une dame avec un bloc-notes !
  sound knock
  frame voru barnaby timeout=0
  barnaby worried gesture=TalkPalms: Put the boards back.
    de: Schnell, die Bretter wieder dran.
    es: Vuelve a poner las tablas.
    fr: Remets les planches en place.

task inspector stars=1: Greet the inspector
    de: Die Inspektorin begrüßen
    es: Recibir a la inspectora
    fr: Accueillir l'inspectrice
  at voru lobby/middle fade_in=false
  at cat lobby/plinth fade_in=false
  watch lobby/middle+lobby/door amount=0.91 duration=0.1 timeout=0
  turn voru lobby/carpet timeout=0
  sound knock
  at inspector lobby/doorstep fade_in=false
  hold inspector Clipboard
  walk inspector lobby/middle-side
  lean-in inspector voru duration=1
  to-us inspector
  inspector gesture=TalkWrite: Thistlewood, from the council. I have listed 214 defects. And that is just the doormat.
    de: Thistlewood, Bauamt. Ich habe 214 Mängel notiert. Und das war nur die Fußmatte.
    es: Thistlewood, del ayuntamiento. Llevo anotados 214 defectos. Y eso solo en el felpudo.
    fr: Thistlewood, de la mairie. J'ai relevé 214 défauts. Et ce n'est que le paillasson.
  face voru inspector
  face inspector voru
  inspector gesture=TalkFinger: Should you fail, the council keeps your deposit. One flat, I see. With balcony.
    de: Fallen Sie durch, behält die Stadt Ihre Kaution. Eine Wohnung, wie ich sehe. Mit Balkon.
    es: Si no pasa la inspección, el ayuntamiento se queda con su fianza. Un piso, por lo que veo. Con balcón.
    fr: En cas d'échec, la mairie garde votre caution. Un appartement, à ce que je vois. Avec balcon.
  voru worried gesture=TalkChild: It's a very small balcony. Anyway, have you been to the museum before?
    de: Es ist ein sehr kleiner Balkon. Aber sagen Sie, waren Sie schon einmal hier im Museum?
    es: Es un balcón muy pequeño. Por cierto, ¿ha estado antes en el museo?
    fr: C'est un tout petit balcon. Et sinon, vous êtes déjà venue au musée ?
  come cat lobby/shins move_speed=2
  sound meow
  face cat inspector
  play cat RequestAttention timeout=0
  inspector worried gesture=TalkShoo: Never. Kindly remove this animal from my ankles. And mend the seventh stair.
    de: Noch nie. Entfernen Sie bitte dieses Tier von meinen Knöcheln. Und reparieren Sie die siebte Stufe.
    es: Jamás. Haga el favor de apartar a este animal de mis tobillos. Y arregle el séptimo escalón.
    fr: Jamais. Veuillez retirer cet animal de mes chevilles. Et réparer la septième marche.
  # The cat follows the inspector to the door.
  walk inspector garden/door timeout=0.8
  walk cat lobby/door
  leave inspector
  play voru Think timeout=1
  show lobby/stairs
  voru thinking gesture=TalkThumb: She never even went near the stairs.
    de: Sie war doch nicht mal in der Nähe der Treppe.
    es: Pero si ni siquiera se ha acercado a la escalera.
    fr: Elle ne s'est même pas approchée de l'escalier.

task lobby-stairs stars=2: Repair the stairs
    de: Die Treppe reparieren
    es: Arreglar la escalera
    fr: Réparer l'escalier
  set-to barnaby lobby/stairs
  turn barnaby lobby/stairs
  play barnaby Rummage timeout=1.5
  find pastille
  lean-in voru barnaby padding=1.6 duration=0.5
  barnaby surprised gesture=TalkChild: It really is the seventh stair. The children used to hide sweets under it. There's one left. Violet.
    de: Tatsächlich, die siebte Stufe. Die Kinder haben immer Bonbons darunter versteckt. Eins ist noch da. Veilchen.
    es: El séptimo escalón, en efecto. Los niños escondían caramelos debajo. Queda uno. De violeta.
    fr: C'est bien la septième marche. Les enfants cachaient des bonbons dessous. Il en reste un. À la violette.
  voru worried gesture=TalkPalms: You're not going to eat that.
    de: Das willst du doch nicht etwa essen.
    es: ¿No irás a comértelo?
    fr: Tu ne vas quand même pas le manger ?
  barnaby gesture=TalkWrite: Certainly not. I'm going to label it.
    de: Natürlich nicht. Ich werde es beschriften.
    es: Ni hablar. Voy a ponerle una etiqueta.
    fr: Sûrement pas. Je vais l'étiqueter.
  choose lobby/stairs

also lobby-portrait stars=2: Clean the founder's portrait
    de: Das Porträt der Gründerin reinigen
    es: Limpiar el retrato de la fundadora
    fr: Nettoyer le portrait de la fondatrice
  meet barnaby lobby/portrait
  barnaby gesture=TalkPresent: Adelaide Larkmoor. Built the Lark herself, out of a gramophone and spite.
    de: Adelaide Larkmoor. Hat die Lerche selbst gebaut, aus einem Grammofon und purem Trotz.
    es: Adelaide Larkmoor. Hizo la Alondra ella misma, con un gramófono y mucha mala uva.
    fr: Adelaide Larkmoor. Elle a fabriqué l'Alouette elle-même, avec un gramophone et un sacré caractère.
  choose lobby/portrait
  voru surprised gesture=TalkBack: So the moustache was a cobweb.
    de: Der Schnurrbart war also eine Spinnwebe.
    es: Así que el bigote era una telaraña.
    fr: Alors la moustache, c'était une toile d'araignée.
  frame voru barnaby timeout=0
  barnaby worried gesture=TalkHead: And I've been calling her sir.
    de: Und ich habe sie immer mit „mein Herr“ angeredet.
    es: Y yo llamándola «caballero».
    fr: Et moi qui l'appelais « monsieur ».

also lobby-plants stars=2: Bring in some greenery
    de: Für etwas Grün sorgen
    es: Poner unas plantas
    fr: Mettre un peu de verdure
  meet cat lobby/plants
  choose lobby/plants
  walk cat lobby/salad
  turn cat lobby/plants
  play cat RequestAttention timeout=0
  pause 0.4
  voru gesture=TalkFinger: No, {character.cat.name}. That is not a salad bar.
    de: Nein, {character.cat.name}. Das ist keine Salatbar.
    es: No, {character.cat.name}. Eso no es un bufé de ensaladas.
    fr: Non, {character.cat.name}. Ce n'est pas un bar à salades.
  cat surprised: Mrrp?

task lobby-shop stars=3: Open the gift shop
    de: Den Museumsshop eröffnen
    es: Abrir la tienda de recuerdos
    fr: Ouvrir la boutique de souvenirs
  hold barnaby Box
  set-to barnaby lobby/shop
  voru thinking gesture=TalkShrug: These postcards are so old, they belong in a museum.
    de: Diese Postkarten sind so alt, die gehören ins Museum.
    es: Estas postales son tan viejas que deberían estar en un museo.
    fr: Ces cartes postales sont si vieilles que leur place est au musée.
  choose lobby/shop
  # The camera cuts to the new shop. Barnaby no longer holds the box, because its postcards are for sale now.
  put-away barnaby
  frame voru barnaby duration=0 timeout=0
  barnaby happy gesture=TalkWrite: I'll send you a postcard. What's your address?
    de: Ich schicke dir eine Postkarte. Wie ist deine Adresse?
    es: Te mando una postal. ¿Cuál es tu dirección?
    fr: Je t'envoie une carte postale. C'est quoi, ton adresse ?
  lean-in voru barnaby
  voru gesture=TalkThumb: Second drawer of the ticket desk. The council has my flat.
    de: Zweite Schublade im Tresen. Meine Wohnung hat jetzt die Stadt.
    es: Segundo cajón de la taquilla. Mi piso lo tiene el ayuntamiento.
    fr: Deuxième tiroir du comptoir. Mon appartement, c'est la mairie qui l'a.
  barnaby worried gesture=TalkHead: You bet your home? On us?
    de: Du hast deine Wohnung aufs Spiel gesetzt? Für uns?
    es: ¿Te has jugado la casa? ¿Apostando por nosotros?
    fr: Tu as parié ton appartement ? Sur nous ?

also lobby-donations stars=2: Set up the donation box
    de: Die Spendenbox aufstellen
    es: Colocar la caja de donativos
    fr: Installer la boîte à dons
  meet barnaby lobby/donations
  play barnaby Rummage timeout=0
  fix lobby/donations timeout=0.5
  barnaby gesture=TalkCount: Fifty years' takings: two buttons and a moth.
    de: Die Einnahmen aus fünfzig Jahren: zwei Knöpfe und eine Motte.
    es: La recaudación de cincuenta años: dos botones y una polilla.
    fr: Cinquante ans de recettes : deux boutons et une mite.
  voru happy gesture=TalkWhisper: Once word gets round, the box will fill up by itself.
    de: Wenn es sich erst herumspricht, füllt sich die Box von allein.
    es: Cuando se corra la voz, la caja se llenará sola.
    fr: Quand ça se saura, la boîte se remplira toute seule.
  barnaby gesture=TalkFly: Moths do talk, I suppose.
    de: Stimmt, Motten tratschen ja gern.
    es: Supongo que las polillas también hablan.
    fr: C'est vrai que les mites sont bavardes.

task lobby-clock id=97051220 stars=3: Get the clock ticking
    de: Die Uhr in Gang bringen
    es: Poner en marcha el reloj
    fr: Remettre l'horloge en marche
  set-to barnaby lobby/clock
  barnaby gesture=TalkCap: The clock stopped the day we shut. I thought that was tactful of it.
    de: Die Uhr blieb stehen, als wir zumachten. Ich fand das taktvoll.
    es: El reloj se paró el día que cerramos. Me pareció todo un detalle por su parte.
    fr: L'horloge s'est arrêtée le jour de la fermeture. J'ai trouvé ça délicat de sa part.
  choose lobby/clock
  turn voru lobby/clock timeout=0
  barnaby surprised gesture=TalkWatch: Is that the time? My tea break ended in the last century.
    de: So spät schon? Meine Teepause ist seit dem letzten Jahrhundert vorbei.
    es: ¿Ya es tan tarde? Mi pausa para el té terminó el siglo pasado.
    fr: Il est si tard ? Ma pause thé s'est terminée au siècle dernier.
  frame voru barnaby timeout=0
  voru gesture=TalkTemple: Now we'll know when it's midnight. Let's stay up and meet your whistler.
    de: Jetzt wissen wir, wann Mitternacht ist. Wir bleiben wach und sehen nach, wer da pfeift.
    es: Así sabremos cuándo es medianoche. Quedémonos despiertos y veamos quién silba.
    fr: Au moins, on saura quand il est minuit. Restons éveillés pour voir qui siffle.

# Voru and Barnaby wait by the desk. A dark figure comes in, puts down a plate and runs away, and the cat runs after her.
task night-watch stars=3: Keep watch at night
    de: Nachtwache halten
    es: Montar guardia de noche
    fr: Monter la garde cette nuit
  join barnaby lobby/hideout lobby/hideout-side
  at cat lobby/middle
  # The camera shows the windows above Voru and Barnaby, where the moon rises.
  watch lobby/windows+lobby/portrait amount=0.94 timeout=0
  lights-out lobby
  sound whistler
  frame barnaby voru timeout=0
  pause 1.5
  barnaby worried gesture=TalkEar: There. Hear it? That's the Lark's own tune.
    de: Da. Hört ihr? Das ist das Lied der Lerche.
    es: Ahí. ¿Lo oís? Es la melodía de la Alondra.
    fr: Là. Vous entendez ? C'est l'air de l'Alouette.
  voru surprised gesture=TalkHush: Gran's lullaby! Hush, here comes the ending...
    de: Omas Schlaflied! Pst, gleich kommt der Schluss ...
    es: ¡La nana de mi abuela! Chsss, que viene el final...
    fr: La berceuse de mamie ! Chut, voilà la fin...
  Character.SetSkin character=inspector skin_engine_id=outline
  at inspector garden/door fade_in=false
  put-away voru
  turn voru lobby/traces timeout=0
  turn barnaby lobby/traces timeout=0
  Camera.ZoomOnWaypoint waypoint=lobby/middle-side duration=0.8 timeout=0.6
  # The figure stands still in the open for a moment. Then she kneels down and puts a plate on the floor, with some noise.
  walk inspector lobby/middle-side
  to-us inspector
  pause 1.2
  turn inspector lobby/traces
  play inspector Pet timeout=0.8
  set lobby/traces 1 timeout=0
  sound crash
  shake timeout=0.9
  set garden/prints 1 timeout=0
  # The player sees the figure run away before anybody speaks.
  Camera.ZoomOnWaypoint waypoint=lobby/porch amount=0.89 duration=0.8 timeout=0
  run inspector garden/gate timeout=1.4
  run cat lobby/door timeout=0.9
  leave inspector
  Character.SetSkin character=inspector skin_engine_id=default
  hold voru Flashlight
  run barnaby lobby/middle timeout=0
  run voru lobby/middle-side timeout=1.6
  # Voru and her torch turn to the cat. Without these lines, she would turn back to Barnaby.
  turn voru lobby/traces timeout=0
  face voru cat
  # The cat looks back from the door.
  face cat voru
  lean-in voru cat character3=barnaby padding=0.8 duration=0.8
  voru surprised gesture=TalkAfar: After that cat!
    de: Dem Kater hinterher!
    es: ¡Seguid a ese gato!
    fr: Suivez ce chat !
  run cat garden/gate timeout=0.8
  leave cat
  run voru lobby/porch
  turn voru lobby/traces
  walk barnaby lobby/middle-side timeout=0.6
  find traces
  walk barnaby lobby/middle-side
  turn barnaby lobby/traces timeout=0
  show lobby/traces
  voru thinking gesture=TalkScratch: Gone. Who breaks into a museum to leave supper?
    de: Weg. Wer bricht denn in ein Museum ein, um Abendessen dazulassen?
    es: Se ha ido. ¿Quién se cuela en un museo para dejar la cena?
    fr: Plus personne. Qui entre la nuit dans un musée pour y déposer un dîner ?
  barnaby gesture=TalkPockets: A ghost with fresh breath. That's something.
    de: Ein Gespenst mit frischem Atem. Immerhin.
    es: Un fantasma con el aliento fresco. Algo es algo.
    fr: Un fantôme à l'haleine fraîche. C'est déjà ça.
  put-away voru
  lights-on lobby

text sardines-header: Ghost Prefers Sardines
    de: Gespenst mag am liebsten Sardinen
    es: El fantasma prefiere las sardinas
    fr: Le fantôme préfère les sardines
text sardines-subheader: Fishmonger reports best year yet
    de: Fischhändler meldet Rekordjahr
    es: El pescadero celebra su mejor año
    fr: Année record pour le poissonnier
text sardines-body: "A lady buys six every evening," he says. "Never for herself. She asks for a receipt."
    de: „Eine Dame kauft jeden Abend sechs Stück“, sagt er. „Nie für sich selbst. Und immer mit Quittung.“
    es: «Una señora compra seis cada tarde», cuenta. «Nunca son para ella. Y siempre pide factura».
    fr: « Une dame en achète six chaque soir, raconte-t-il. Jamais pour elle. Et elle demande un reçu. »

task end-of-day-2 id=102 stars=0: End the Day
  at barnaby lobby/bench fade_in=false
  sit barnaby lobby d180 timeout=0
  evening lobby
  come voru lobby/bench
  face voru barnaby
  voru happy gesture=JoySpin: One room done, {Player.Name}! Would you have believed it?
    de: Ein Raum ist geschafft, {Player.Name}! Hättest du das gedacht?
    es: ¡Una sala terminada, {Player.Name}! ¿Quién lo iba a decir?
    fr: Une salle terminée, {Player.Name} ! Tu y aurais cru, toi ?
  barnaby gesture=TalkShrug: I had to sit down. Then I had to look at the bench, and sit down again.
    de: Ich musste mich setzen. Dann sah ich die Bank und musste mich noch mal setzen.
    es: He tenido que sentarme. Luego he mirado el banco y he tenido que sentarme otra vez.
    fr: J'ai dû m'asseoir. Puis j'ai regardé le banc, et j'ai dû me rasseoir.
  set lobby/traces 0 timeout=0
  evening-paper sardines lobby
  voru thinking gesture=TalkAfar: And tomorrow we follow those footprints into the garden.
    de: Und morgen folgen wir den Spuren in den Garten.
    es: Y mañana seguiremos esas huellas hasta el jardín.
    fr: Et demain, on suit ces traces dans le jardin.
  next-morning barnaby lobby/middle garden/prints-side lobby/middle-side

chatter voru-pip who=voru room=lobby after=lobby-plinth until=end-of-day-2
  walk voru lobby/plinth
  to-us voru
  voru: Who are you, Pip?
    de: Wer bist du, Pip?
    es: ¿Quién eres, Pip?
    fr: Qui es-tu, Pip ?

chatter barnaby-clock who=barnaby room=lobby after=lobby-clock
  walk barnaby lobby/clock-side
  barnaby: Tick, tick, tick. Show-off.
    de: Tick, tack, tick, tack. Angeberin.
    es: Tic, tac, tic, tac. Presumido.
    fr: Tic, tac, tic, tac. Crâneuse.
