# Day 6: The Egyptian hall. The Lark is found, and so is Pip, the child who took her apart fifty years ago.

day 6 room=egypt
  milestone 50 coin=150 hint=1
  milestone 80 coin=250 unlimitedEnergy=1

task egypt stars=3: Unseal the Egyptian hall
    de: Den ägyptischen Saal öffnen
    es: Abrir la sala egipcia
    fr: Ouvrir la salle égyptienne
  screen AssetPackLoader "AssetPack?packIDs=egypt"
  open egypt
  fix egypt/boards timeout=0
  Camera.PanToCharacters character1=voru padding=1.2 duration=0.8 timeout=0
  to-us voru
  voru happy gesture=TalkFists: I asked if we should stop, {Player.Name}. And here you are, with your sleeves rolled up!
    de: Ich habe gefragt, ob wir aufhören sollen, {Player.Name}. Und da bist du, mit hochgekrempelten Ärmeln!
    es: Te pregunté si nos rendíamos, {Player.Name}. ¡Y aquí estás, remangándote!
    fr: Je t'ai demandé si on arrêtait, {Player.Name}. Et te voilà, les manches retroussées !
  come okoro egypt/obelisk-side timeout=0
  run voru egypt/obelisk
  turn okoro egypt/obelisk timeout=0
  okoro surprised gesture=TalkPalms: Stop? My dear, one does not stop in front of an inscription!
    de: Aufhören? Meine Liebe, vor einer Inschrift hört man doch nicht auf!
    es: ¿Rendirnos? ¡Querida, uno no se rinde ante una inscripción!
    fr: Arrêter ? Ma chère, on n'abandonne pas devant une inscription !
  find inscription
  okoro surprised gesture=TalkWide: "Woe unto him who enters..."
    de: „Wehe dem, der hier eintritt ...“
    es: «Ay de aquel que entre...»
    fr: « Malheur à qui entrera... »
  voru gesture=TalkDown: "...with muddy boots." It's signed Barnaby.
    de: „... mit dreckigen Stiefeln.“ Gezeichnet: Barnaby.
    es: «... con las botas llenas de barro». Firmado: Barnaby.
    fr: « ... avec des bottes sales. » C'est signé Barnaby.

task egypt-sand stars=3: Sweep up the desert
    de: Die Wüste zusammenfegen
    es: Barrer el desierto
    fr: Balayer le désert
  hold barnaby Sweep
  set-to barnaby egypt/sand
  barnaby sad gesture=TalkCount: We ordered two sacks of sand, for atmosphere. They read it as twenty.
    de: Wir hatten zwei Säcke Sand bestellt, für die Stimmung. Geliefert wurden zwanzig.
    es: Pedimos dos sacos de arena, para dar ambiente. Entendieron doce.
    fr: On avait commandé deux sacs de sable, pour l'ambiance. Ils ont compris douze.
  voru gesture=TalkThumb: Couldn't you send it back?
    de: Konntet ihr den Sand nicht zurückschicken?
    es: ¿No podíais devolver el resto?
    fr: Vous ne pouviez pas renvoyer le reste ?
  barnaby gesture=Sweep: We'd have needed the postman.
    de: Dafür hätten wir den Briefträger gebraucht.
    es: Nos habría hecho falta el cartero.
    fr: Il nous aurait fallu le facteur.
  clear barnaby Sweep egypt/sand

task egypt-floor stars=3: Pave the temple floor
    de: Den Tempelboden pflastern
    es: Enlosar el templo
    fr: Refaire le sol du temple
  gather okoro egypt
  cover egypt/floor
  okoro happy gesture=Pet: Splendid! That should do for three thousand years.
    de: Herrlich! Das dürfte für dreitausend Jahre reichen.
    es: ¡Espléndido! Con esto tenemos para tres mil años.
    fr: Splendide ! Nous voilà tranquilles pour trois mille ans.
  voru sad gesture=TalkSad: The diggers come tonight.
    de: Heute Abend kommen die Bagger.
    es: Las excavadoras vienen esta tarde.
    fr: Les pelleteuses arrivent ce soir.
  okoro thinking gesture=TalkScratch: Ah. In that case, and I say this as an admirer, we may have overdone it.
    de: Ah. Dann haben wir, und das sage ich voller Bewunderung, womöglich übertrieben.
    es: Ah. Entonces, y lo digo con admiración, puede que nos hayamos pasado.
    fr: Ah. Dans ce cas, et je le dis en admirateur, nous en avons peut-être un peu trop fait.

also egypt-walls stars=3: Paint the temple walls
    de: Die Tempelwände bemalen
    es: Pintar los muros del templo
    fr: Peindre les murs du temple
  meet okoro egypt/walls
  hold okoro Book
  okoro gesture=TalkFinger: Do mind the spelling. It's owl before eye, except after snake.
    de: Bitte auf die Rechtschreibung achten. Wer „Eule“ mit Schlange schreibt, ist dämlich.
    es: Cuidado con la ortografía. Antes de pato y búho, siempre se escribe serpiente.
    fr: Attention à l'orthographe. Hibou prend un serpent au pluriel.
  voru thinking gesture=TalkChin: What does it say at the moment?
    de: Was steht denn da im Moment?
    es: ¿Y ahora qué pone?
    fr: Et là, qu'est-ce qui est écrit ?
  okoro gesture=TalkShrug: Either "Hail, lord of the two lands" or, if that smudge is a duck, "No ball games".
    de: Entweder „Ehre dem Herrn der beiden Länder“ oder, falls der Klecks eine Ente ist, „Ballspielen verboten“.
    es: O bien «Salve, señor de las Dos Tierras» o bien, si ese borrón es un pato, «Prohibido jugar a la pelota».
    fr: Soit « Gloire au maître des Deux Terres », soit, si cette tache est un canard, « Jeux de ballon interdits ».
  put-away okoro
  cover egypt/walls

also egypt-braziers stars=3: Light the braziers
    de: Die Feuerschalen entzünden
    es: Encender los braseros
    fr: Allumer les braseros
  meet cat egypt/braziers
  choose egypt/braziers
  play cat Stretch
  voru gesture=TalkHip: Warm, and worshipped. He's never going back to the lobby.
    de: Warm und angebetet. Den kriegen wir nie wieder ins Foyer.
    es: Calentito y venerado. Este ya no vuelve al vestíbulo.
    fr: Au chaud, et vénéré. Il ne retournera jamais dans le hall.
  cat happy: Prrrr.

task egypt-columns stars=4: Raise the columns
    de: Die Säulen aufrichten
    es: Alzar las columnas
    fr: Relever les colonnes
  set-to barnaby egypt/columns
  barnaby worried gesture=TalkBend: The pharaohs had twenty thousand men for this. I've got a bad knee.
    de: Die Pharaonen hatten dafür zwanzigtausend Mann. Ich habe es im Knie.
    es: Los faraones tenían veinte mil hombres para esto. Yo tengo la rodilla fatal.
    fr: Les pharaons avaient vingt mille hommes pour ça. Moi, j'ai mal au genou.
  choose egypt/columns
  # Voru has helped to raise the columns, and walks back to her place.
  walk voru egypt/columns-side timeout=0
  barnaby worried gesture=TalkHush: There. Now nobody sneeze.
    de: So. Jetzt bloß nicht niesen.
    es: Ya está. Ahora, que nadie estornude.
    fr: Voilà. Maintenant, que personne n'éternue.
  voru worried gesture=TalkBack: Barnaby... it's very dusty in here.
    de: Barnaby ... hier ist es sehr staubig.
    es: Barnaby... aquí hay muchísimo polvo.
    fr: Barnaby... il y a beaucoup de poussière, ici.

also egypt-crates stars=3: Unpack the crates
    de: Die Kisten auspacken
    es: Desembalar las cajas
    fr: Déballer les caisses
  set-to okoro egypt/crates
  okoro surprised gesture=TalkPalms: Stand back! This one rattles.
    de: Zurück! In dieser Kiste klappert etwas.
    es: ¡Atrás! Aquí dentro suena algo.
    fr: Reculez ! Il y a quelque chose qui bouge là-dedans.
  work okoro Rummage egypt/crates
  pause 0.7
  hold okoro Umbrella
  okoro happy gesture=JoyHop: The find of a lifetime! My umbrella!
    de: Der Fund meines Lebens! Mein Schirm!
    es: ¡El hallazgo de mi vida! ¡Mi paraguas!
    fr: La découverte de ma vie ! Mon parapluie !
  voru happy gesture=TalkClasp: Then you can go home!
    de: Dann können Sie ja jetzt nach Hause!
    es: ¡Entonces ya puede irse a casa!
    fr: Alors vous pouvez rentrer chez vous !
  okoro thinking gesture=TalkScratch: Home. Quite so. Now, where did I leave that?
    de: Mein Zuhause. Ganz recht. Wo habe ich das noch gleich gelassen?
    es: A casa. Eso es. A ver, ¿dónde la habré dejado?
    fr: Chez moi. Tout à fait. Voyons, où ai-je bien pu mettre ça ?
  put-away okoro

task egypt-scrolls stars=3: Sort the scrolls
    de: Die Schriftrollen ordnen
    es: Ordenar los papiros
    fr: Trier les papyrus
  set-to okoro egypt/scrolls
  choose egypt/scrolls
  hold okoro Book
  okoro thinking gesture=TalkFinger: This one's a list of a school outing. Peter, Pauline, Philippa. Very late dynasty.
    de: Das hier ist die Liste eines Schulausflugs. Peter, Pauline, Philippa. Sehr späte Dynastie.
    es: Esta es la lista de una excursión. Peter, Pauline, Philippa. Dinastía muy tardía.
    fr: Ça, c'est la liste d'une sortie scolaire. Peter, Pauline, Philippa. Dynastie très tardive.
  okoro gesture=TalkWrite: And a note in the margin: "One girl missing from the bus."
    de: Und am Rand steht: „Im Bus fehlt ein Mädchen.“
    es: Y al margen, una nota: «Falta una niña en el autobús».
    fr: Et dans la marge : « Il manque une élève dans le car. »
  voru thinking gesture=TalkTemple: Philippa. I wonder what they called her at home.
    de: Philippa. Wie sie wohl zu Hause genannt wurde?
    es: Philippa. ¿Cómo la llamarían en casa?
    fr: Philippa. Je me demande comment on l'appelait à la maison.
  put-away okoro

task egypt-sarcophagus stars=4: Open the sarcophagus
    de: Den Sarkophag öffnen
    es: Abrir el sarcófago
    fr: Ouvrir le sarcophage
  meet okoro egypt/sarcophagus
  Camera.ZoomOnObject object=egypt/shut-sarcophagus amount=0.97 duration=0.5 timeout=0.5
  okoro thinking gesture=TalkFinger: Bound with rope, and tied in a bow. The ancient Egyptians, I need hardly say, did not do bows.
    de: Mit einem Seil verschnürt, und mit Schleife. Die alten Ägypter, ich muss es kaum erwähnen, banden keine Schleifen.
    es: Atado con una cuerda, y con un lazo. Los antiguos egipcios, huelga decirlo, no hacían lazos.
    fr: Fermé par une corde, avec un joli nœud. Les anciens Égyptiens, inutile de le dire, ne faisaient pas de jolis nœuds.
  sound door
  set egypt/shut-sarcophagus 1 timeout=0
  shake
  find mummy
  lean-in voru okoro duration=1
  okoro surprised gesture=TalkChild: A very small mummy. Bandaged in... hair ribbons?
    de: Eine sehr kleine Mumie. Eingewickelt in ... Haarschleifen?
    es: Una momia muy pequeña. Vendada con... ¿cintas para el pelo?
    fr: Une toute petite momie. Emmaillotée dans... des rubans à cheveux ?
  play voru JoyFists timeout=0.8
  voru happy gesture=TalkClasp: It's the Lark! Now we have every piece.
    de: Die Lerche! Jetzt haben wir alle Teile.
    es: ¡Es la Alondra! Ya tenemos todas las piezas.
    fr: C'est l'Alouette ! On a enfin toutes les pièces.
  voru thinking gesture=TalkTemple: And I know just who'd come out at night for her.
    de: Und ich weiß auch, wer ihretwegen nachts herauskommt.
    es: Y sé perfectamente quién saldría de noche a buscarla.
    fr: Et je sais exactement qui sortirait la nuit pour elle.
  choose egypt/sarcophagus

# Voru and Barnaby hide behind the sphinx. The whistler who comes round it is only an outline with a small light, until
# Voru's torch shines on her.
task trap stars=5: Catch the whistler
    de: Das pfeifende Gespenst fangen
    es: Atrapar al fantasma silbador
    fr: Attraper le fantôme siffleur
  # Dr. Okoro leaves. Otherwise he would stand in the place where the whistler is caught.
  leave okoro fade_out=false
  meet barnaby egypt/sphinx
  at cat egypt/lookout
  lean-in voru barnaby duration=0.2
  barnaby worried gesture=TalkPalms: If it's a mummy, I resign.
    de: Wenn es eine Mumie ist, kündige ich.
    es: Si es una momia, dimito.
    fr: Si c'est une momie, je démissionne.
  # The moon rises above Voru and Barnaby.
  watch egypt/sphinx-work amount=0.97 timeout=0
  lights-out egypt
  sound whistler
  watch egypt/sphinx+egypt/sphinx-side amount=0.975 duration=1.5 timeout=0
  pause 1.5
  voru worried gesture=TalkHush: It's coming. Torch off!
    de: Es kommt. Licht aus!
    es: Ya viene. ¡Apaga la linterna!
    fr: Ça approche. On éteint !
  put-away voru
  watch egypt/hideout+egypt/sphinx amount=0.95 duration=0.6 timeout=0
  run barnaby egypt/hideout-end timeout=0
  run voru egypt/hideout timeout=0.7
  # The faces of Voru and Barnaby look over the back of the sphinx, until Barnaby ducks.
  leave barnaby fade_out=false
  leave voru fade_out=false
  at barnaby egypt/hideout-side fade_in=false
  at voru egypt/hideout-end fade_in=false
  Character.LookAtCamera character=barnaby duration=2 timeout=0
  Character.LookAtCamera character=voru duration=2 timeout=0
  watch egypt/hideout/view amount=1 duration=0 timeout=0
  play voru TalkHush timeout=0.8
  play barnaby Duck timeout=1.1
  light egypt 0.15 timeout=0
  Camera.ZoomOnWaypoint waypoint=egypt/door amount=0.96
  leave barnaby fade_out=false
  Character.SetSkin character=inspector skin_engine_id=outline
  at inspector egypt/threshold fade_in=false
  hold inspector Flashlight
  sound whistler
  # The camera follows the whistler and her light past the sphinx.
  walk inspector egypt/door move_speed=1.1 timeout=0.6
  Camera.FollowCharacter character=inspector zoom=0.95
  walk inspector egypt/middle max_duration=9 move_speed=1.1
  walk inspector egypt/mourner max_duration=9 move_speed=1.1 timeout=2.1
  Camera.StopFollowing resetZoom=false
  Camera.ZoomOnWaypoint waypoint=egypt/walls amount=0.92 duration=1 timeout=0
  run voru egypt/ambush
  turn inspector egypt/sarcophagus timeout=0
  # Voru switches on her torch, and its light falls on the whistler's hood.
  face voru inspector
  hold voru Flashlight
  pause 1.6
  put-away inspector
  face inspector voru
  # The camera moves near enough to show the whistler's face. She pushes back her hood, and after a moment her cloak falls to
  # the floor.
  Camera.PanToCharacters character1=inspector character2=voru padding=1.1 duration=1 timeout=0.7
  Character.PlayAnimation character=inspector animation=Unmask timeout=2.9
  set egypt/cloak 1 timeout=0
  pause 0.9
  Character.SetSkin character=inspector skin_engine_id=default
  # The inspector steps out of the cloak and stays in the light. The cat runs to her, because she has always brought the
  # sardines.
  run cat egypt/shins timeout=0
  walk inspector egypt/caught move_speed=0.8
  face inspector voru
  lean-in voru inspector padding=0.7 duration=1
  voru to=inspector gesture=TalkHip: Good evening, Pip.
    de: Guten Abend, Pip.
    es: Buenas noches, Pip.
    fr: Bonsoir, Pip.
  inspector worried gesture=TalkFinger: This is a routine inspection. The sardines are official.
    de: Dies ist eine Routinekontrolle. Die Sardinen sind dienstlich.
    es: Es una inspección rutinaria. Las sardinas son material oficial.
    fr: C'est une inspection de routine. Les sardines sont réglementaires.
  put-away voru
  light egypt 0.4 timeout=0
  # The inspector walks away from Voru, to the sarcophagus in which the Lark lay.
  walk inspector egypt/sarcophagus move_speed=0.8
  turn inspector egypt/cloak timeout=0
  # The camera cuts to the inspector, and nobody else is visible.
  leave cat fade_out=false
  leave voru fade_out=false
  close-up inspector padding=0.5 duration=0 timeout=0.4
  inspector sad gesture=TalkHands: ...I only wanted to see where she kept the song. And then I couldn't get her together again.
    de: ... Ich wollte nur sehen, wo sie das Lied aufbewahrt. Und dann ließ sie sich nicht mehr zusammensetzen.
    es: ... Solo quería ver dónde guardaba la canción. Y luego no supe volver a montarla.
    fr: ... Je voulais juste voir où elle rangeait sa chanson. Et après, je n'ai pas réussi à tout remettre en place.
  close-up inspector padding=0.3 duration=4
  inspector sad gesture=TalkBow: I came back on the Saturday, with glue. The gate was locked.
    de: Am Samstag kam ich wieder, mit Klebstoff. Das Tor war zu.
    es: Volví el sábado, con pegamento. La verja estaba cerrada.
    fr: Je suis revenue le samedi, avec de la colle. La grille était fermée.
  # Voru has come nearer while the camera showed only the inspector.
  at voru egypt/confidant fade_in=false
  face voru inspector
  face inspector voru
  leave barnaby fade_out=false
  lean-in voru inspector padding=0.6 duration=0 timeout=0.3
  voru sad gesture=TalkPlate: But you've had a key for years.
    de: Aber Sie haben doch seit Jahren einen Schlüssel.
    es: Pero si hace años que tiene llave.
    fr: Mais vous avez une clé depuis des années.
  inspector sad gesture=TalkElbow: I became an inspector to get that key. By then there was a roof on her spring and a desert on her head.
    de: Für den Schlüssel bin ich Inspektorin geworden. Aber da lag schon ein Dach auf ihrer Sprungfeder und eine Wüste auf ihrem Kopf.
    es: Me hice inspectora para conseguir esa llave. Para entonces, el muelle estaba bajo un techo caído y la Alondra, bajo un desierto.
    fr: Je suis devenue inspectrice pour avoir cette clé. Entre-temps, elle avait un toit sur son ressort et un désert sur la tête.
  inspector sad gesture=TalkPlate: And one cannot report oneself. I looked. There is no form.
    de: Und selbst anzeigen kann man sich nicht. Ich habe nachgesehen. Es gibt kein Formular.
    es: Y una no puede denunciarse a sí misma. Lo he comprobado. No hay formulario.
    fr: Et on ne peut pas se dénoncer soi-même. J'ai vérifié. Il n'y a pas de formulaire.
  to-us inspector
  lean-in voru inspector padding=0.35
  inspector sad gesture=TalkHeart: I closed a museum when I was nine. I have not broken a rule since.
    de: Mit neun habe ich ein Museum geschlossen. Seitdem habe ich keine Regel mehr gebrochen.
    es: Con nueve años cerré un museo. Desde entonces no he roto ni una norma.
    fr: À neuf ans, j'ai fait fermer un musée. Je n'ai plus enfreint une seule règle depuis.
  at barnaby egypt/hideout fade_in=false
  at cat egypt/lookout fade_in=false
  run cat egypt/comfort timeout=0
  # The camera shows all four characters before Barnaby comes out of hiding, and again when he speaks.
  lean-in voru inspector character3=cat character4=barnaby padding=0.7 duration=1 timeout=0.9
  walk barnaby egypt/ambush move_speed=1.5
  face barnaby inspector
  lean-in voru inspector character3=cat character4=barnaby padding=1.2 duration=0.2
  barnaby surprised gesture=TalkUp: Shut because of the bird? Bless you, it was the roof. That bird broke every other Tuesday.
    de: Geschlossen wegen des Vogels? Du liebe Güte, es war das Dach. Der Vogel ging jeden zweiten Dienstag kaputt.
    es: ¿Cerrar por el pájaro? Alma de cántaro, fue por el tejado. Ese pájaro se rompía un martes sí y otro no.
    fr: Fermer à cause de l'oiseau ? Mais ma pauvre, c'était le toit. Cet oiseau tombait en panne un mardi sur deux.
  inspector surprised gesture=TalkGaze: The roof.
    de: Das Dach.
    es: El tejado.
    fr: Le toit.
  # The cat comes to the inspector, and she kneels down to stroke it.
  walk cat egypt/lap
  face cat inspector
  face inspector cat
  lean-in voru inspector character3=cat character4=barnaby padding=0.8
  play inspector Pet timeout=0.4
  play cat Nuzzle timeout=2.9
  inspector moved gesture=TalkMoved: Fifty years. Excuse me, I have something in my eye. I shall report it.
    de: Fünfzig Jahre. Verzeihung, ich habe etwas im Auge. Ich werde es melden.
    es: Cincuenta años. Disculpen, se me ha metido algo en el ojo. Daré parte.
    fr: Cinquante ans. Excusez-moi, j'ai une poussière dans l'œil. Je ferai un rapport.
  lights-on egypt
  walk cat egypt/lookout

text rule-header: Diggers Stopped by Rule Twelve
    de: Paragraf zwölf stoppt Bagger
    es: El artículo doce frena las excavadoras
    fr: L'article douze arrête les pelleteuses
text rule-subheader: Inspection "not quite finished", says inspector
    de: Inspektion „noch nicht ganz fertig“, sagt Inspektorin
    es: La inspección «no ha terminado del todo», dice la inspectora
    fr: Inspection « pas tout à fait terminée », dit l'inspectrice
text rule-body: "We asked how much longer," said a driver. "She sharpened a pencil."
    de: „Wir haben gefragt, wie lange es noch dauert“, sagt ein Baggerfahrer. „Da hat sie einen Bleistift gespitzt.“
    es: «Le preguntamos cuánto faltaba», cuenta un operario. «Se puso a sacarle punta a un lápiz».
    fr: « On a demandé s'il y en avait pour longtemps, raconte un conducteur. Elle a taillé un crayon. »

task end-of-day-6 id=106 stars=0: End the Day
  screen DayEnd "DayEnd?phase=Intro"
  light egypt 0.85 timeout=0
  join inspector egypt/sphinx egypt/boat-side
  sound crash
  shake timeout=0
  turn inspector egypt/boards timeout=0
  run voru egypt/braziers timeout=0
  watch egypt/braziers+egypt/boat-side amount=0.975 duration=0.4 timeout=1.2
  to-us voru
  pause 0.4
  voru worried to=inspector gesture=TalkHead: The diggers! They're at the gate!
    de: Die Bagger! Sie stehen am Tor!
    es: ¡Las excavadoras! ¡Están en la verja!
    fr: Les pelleteuses ! Elles sont à la grille !
  sound crash
  # The camera shows the inspector from nearby, because this is her great moment.
  hold inspector Clipboard
  Camera.PanToCharacters character1=inspector padding=0.9 duration=0.2 timeout=0
  photograph diggers
  to-us inspector
  inspector gesture=TalkWrite: Rule twelve: an inspection that has begun must be finished. And I write very slowly. Excuse me.
    de: Paragraf zwölf: Eine begonnene Inspektion ist zu beenden. Und ich schreibe sehr langsam. Sie entschuldigen mich.
    es: Artículo doce: toda inspección iniciada debe concluirse. Y yo escribo muy despacio. Si me disculpan.
    fr: Article douze : toute inspection commencée doit être achevée. Et j'écris très lentement. Vous m'excuserez.
  walk inspector egypt/crates-side timeout=1.8
  # Voru walks to the inspector's side, and is there when the inspector turns round.
  walk voru egypt/braziers-side timeout=0
  # The camera moves to the two before the newspaper covers them. So the player sees them there when it closes.
  watch egypt/braziers-side+egypt/crates-side amount=0.92 duration=1 timeout=0
  evening-paper rule egypt
  put-away inspector
  set egypt/cloak 0 timeout=0
  face inspector voru
  lean-in voru inspector duration=1
  to-us voru
  pause 0.4
  voru happy gesture=TalkClasp: So we pass?
    de: Dann haben wir bestanden?
    es: Entonces, ¿hemos aprobado?
    fr: Alors, on a réussi ?
  inspector gesture=TalkFinger: Certainly not. Your sphinx has no nose. I shall be here at seven, with my screwdriver.
    de: Keineswegs. Ihrer Sphinx fehlt die Nase. Ich bin um sieben da, mit meinem Schraubenzieher.
    es: De ninguna manera. A su esfinge le falta la nariz. Vendré a las siete, con mi destornillador.
    fr: Certainement pas. Votre sphinx n'a pas de nez. Je serai là à sept heures, avec mon tournevis.
  watch egypt/stage+egypt/door amount=0.9 duration=1.5 timeout=0
  walk voru egypt/stage
  walk inspector egypt/door
  screen DayEnd "DayEnd?phase=Sleep"
  at okoro egypt/corner fade_in=false
  Core.EndNight timeout=0
  screen DayEnd "DayEnd?phase=Wake"

chatter okoro-scroll who=okoro room=egypt after=egypt-scrolls
  walk okoro egypt/scrolls-side
  okoro: Bird, bird, foot, wavy line. How true.
    de: Vogel, Vogel, Fuß, Welle. Wie wahr.
    es: Pájaro, pájaro, pie, línea ondulada. Qué gran verdad.
    fr: Oiseau, oiseau, pied, vague. Comme c'est vrai.

chatter inspector-hum who=inspector room=egypt after=trap
  to-us inspector
  inspector: I am humming. It is permitted.
    de: Ich summe. Das ist zulässig.
    es: Estoy tarareando. Está permitido.
    fr: Je fredonne. C'est autorisé.
