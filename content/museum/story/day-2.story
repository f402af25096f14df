# The inspector calls, and knows more than she can. At night somebody whistles.

day 2 room=lobby
  milestone 50 energy=20
  milestone 100 coin=150 scanner=1

task lobby-windows stars=2: Unboard the windows
    de: Die Bretter von den Fenstern nehmen
    es: Destapar las ventanas
    fr: Dégager les fenêtres
  meet barnaby lobby/windows
  choose lobby/windows
  voru happy: Sunshine! Birds! A lady with a clipboard!
    de: Sonne! Vögel! Eine Dame mit Klemmbrett!
    es: ¡Sol! ¡Pájaros! ¡Una señora con carpeta!
    fr: Du soleil ! Des oiseaux ! Une dame avec un bloc-notes !
  sound knock
  barnaby worried: Put the boards back.
    de: Nagle die Bretter wieder dran.
    es: Vuelve a poner las tablas.
    fr: Remets les planches.

task inspector stars=1: Greet the inspector
    de: Die Prüferin begrüßen
    es: Recibir a la inspectora
    fr: Accueillir l'inspectrice
  at cat lobby/corner
  sound knock
  at inspector lobby/door
  hold inspector Clipboard
  gather inspector lobby
  inspector: Thistlewood, from the council. I have listed 214 defects. And that is just the doormat.
    de: Thistlewood, Bauamt. Ich habe hier 214 Mängel. Das wäre die Fußmatte.
    es: Thistlewood, del ayuntamiento. Llevo anotados 214 defectos. Eso, en el felpudo.
    fr: Thistlewood, de la mairie. J'ai relevé 214 défauts. Voilà pour le paillasson.
  voru happy: Have you been to the museum before?
    de: Waren Sie schon einmal bei uns?
    es: ¿Había estado antes en el museo?
    fr: Vous êtes déjà venue au musée ?
  run cat lobby/ankles
  face cat inspector
  sound meow
  play cat RequestAttention timeout=1
  inspector worried: Never. Kindly remove this animal from my ankles. And mend the seventh stair.
    de: Noch nie. Entfernen Sie bitte dieses Tier von meinen Knöcheln. Und richten Sie die siebte Stufe.
    es: Jamás. Haga el favor de apartar a este animal de mis tobillos. Y arregle el séptimo escalón.
    fr: Jamais. Veuillez ôter cet animal de mes chevilles. Et réparez la septième marche.
  put-away inspector
  exit inspector lobby/door
  play voru Think timeout=0.6
  voru thinking: She never even went near the stairs.
    de: Sie war doch gar nicht bei der Treppe.
    es: Si ni siquiera se ha acercado a la escalera.
    fr: Elle ne s'est même pas approchée de l'escalier.

task lobby-stairs stars=2: Mend the stairs
    de: Die Treppe ausbessern
    es: Arreglar la escalera
    fr: Réparer l'escalier
  meet barnaby lobby/stairs
  barnaby surprised: The seventh it is. The children used to hide sweets under it.
    de: Tatsächlich die siebte. Darunter haben die Kinder immer Bonbons versteckt.
    es: El séptimo, en efecto. Los niños escondían caramelos debajo.
    fr: C'est bien la septième. Les enfants cachaient des bonbons dessous.
  choose lobby/stairs

also lobby-portrait stars=2: Clean the founder's portrait
    de: Das Bild der Gründerin reinigen
    es: Limpiar el retrato de la fundadora
    fr: Nettoyer le portrait de la fondatrice
  meet barnaby lobby/portrait
  barnaby: Adelaide Larkmoor. Built the Lark herself, out of a gramophone and spite.
    de: Adelaide Larkmoor. Hat die Lerche selbst gebaut, aus einem Grammofon und Trotz.
    es: Adelaide Larkmoor. Hizo la Alondra ella misma, con un gramófono y mucha cabezonería.
    fr: Adelaide Larkmoor. Elle a fabriqué l'Alouette elle-même, avec un gramophone et du culot.
  choose lobby/portrait
  voru surprised: So the moustache was a cobweb.
    de: Der Schnurrbart war also eine Spinnwebe.
    es: Así que el bigote era una telaraña.
    fr: La moustache était donc une toile d'araignée.

also lobby-plants stars=2: Bring in some green
    de: Für etwas Grün sorgen
    es: Poner algo de verde
    fr: Mettre un peu de verdure
  meet cat lobby/plants
  choose lobby/plants
  voru: No, {character.cat.name}. That is not a salad bar.
    de: Nein, {character.cat.name}. Das ist keine Salatbar.
    es: No, {character.cat.name}. No es un bufé de ensaladas.
    fr: Non, {character.cat.name}. Ce n'est pas un bar à salades.

task lobby-shop stars=3: Open the gift shop
    de: Den Museumsladen eröffnen
    es: Abrir la tienda de recuerdos
    fr: Ouvrir la boutique
  meet barnaby lobby/shop
  voru thinking: These postcards are so old, they belong in a museum.
    de: Diese Postkarten sind so alt, die gehören ins Museum.
    es: Estas postales son tan viejas que deberían estar en un museo.
    fr: Ces cartes postales sont si vieilles que leur place est au musée.
  choose lobby/shop

also lobby-donations stars=2: Put up the donation box
    de: Die Spendenbox aufstellen
    es: Colocar la caja de donativos
    fr: Installer la boîte à dons
  meet barnaby lobby/donations
  fix lobby/donations
  barnaby: Forty years' takings: two buttons and a moth.
    de: Die Einnahmen aus vierzig Jahren: zwei Knöpfe und eine Motte.
    es: La recaudación de cuarenta años: dos botones y una polilla.
    fr: Quarante ans de recettes : deux boutons et une mite.
  voru happy: Once word gets round, it'll fill up by itself.
    de: Wenn es sich erst herumspricht, füllt sie sich von allein.
    es: Cuando se corra la voz, se llenará sola.
    fr: Quand ça se saura, elle se remplira toute seule.

task lobby-clock stars=3: Get the clock going
    de: Die Uhr in Gang bringen
    es: Poner en marcha el reloj
    fr: Remettre l'horloge en marche
  meet barnaby lobby/clock
  choose lobby/clock
  barnaby surprised: Is that the time? My tea break ended in the last century.
    de: So spät schon? Meine Teepause war im letzten Jahrhundert um.
    es: ¿Ya es esta hora? Mi descanso terminó el siglo pasado.
    fr: Il est si tard ? Ma pause s'est terminée au siècle dernier.
  voru: Nearly midnight. Let's stay and meet your whistler.
    de: Gleich Mitternacht. Bleiben wir und sehen nach, wer da pfeift.
    es: Casi medianoche. Quedémonos a ver quién silba.
    fr: Presque minuit. Restons pour voir qui siffle.

task night-watch stars=3: Keep watch at night
    de: Nachtwache halten
    es: Montar guardia de noche
    fr: Monter la garde cette nuit
  gather barnaby lobby
  at cat lobby/middle-back
  lights-out lobby
  sound whistler
  pause 1.5
  barnaby worried: There. Hear it? That's the Lark's own tune.
    de: Da. Hört ihr? Das ist das Lied der Lerche.
    es: Ahí. ¿Lo oís? Es la melodía de la Alondra.
    fr: Là. Vous entendez ? C'est l'air de l'Alouette.
  run cat lobby/door timeout=0.8
  voru surprised: After that cat!
    de: Dem Kater nach!
    es: ¡Seguid a ese gato!
    fr: Suivez ce chat !
  watch lobby/door timeout=0
  sound crash
  shake timeout=0
  run cat lobby/corner timeout=0
  run voru lobby/door
  walk barnaby lobby/rubbish-side
  frame voru barnaby
  face barnaby voru
  voru thinking: Gone. But they left a saucer of sardines, and dropped a violet pastille.
    de: Weg. Aber hier steht ein Teller Sardinen, und da liegt eine Veilchenpastille.
    es: Se ha ido. Pero ha dejado un plato de sardinas y se le ha caído un caramelo de violeta.
    fr: Plus personne. Mais il reste une soucoupe de sardines, et une pastille à la violette.
  barnaby: A ghost with fresh breath. That's something.
    de: Ein Gespenst mit frischem Atem. Immerhin.
    es: Un fantasma con buen aliento. Algo es algo.
    fr: Un fantôme à l'haleine fraîche. C'est déjà ça.
  lights-on lobby

task end-of-day-2 id=102 stars=0: End the Day
  tour lobby
  gather barnaby lobby
  dusk
  voru happy: One room done, {Player.Name}. And the footprints lead to the garden.
    de: Ein Raum ist geschafft, {Player.Name}. Und die Fußspuren führen in den Garten.
    es: Una sala lista, {Player.Name}. Y las huellas llevan al jardín.
    fr: Une salle de faite, {Player.Name}. Et les traces de pas mènent au jardin.
  next-morning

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
