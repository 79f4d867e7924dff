<?xml version="1.0" encoding="utf-8"?>
<!DOCTYPE TS>
<TS version="2.1" language="fr_BE" sourcelanguage="nl_BE">
<context>
    <name>AbsentDialog</name>
    <message>
        <source>Aanwezigen</source>
        <translation>Présences</translation>
    </message>
    <message>
        <source>De aanwezigheden zijn reeds ingediend.</source>
        <translation>Les présences ont déjà été enregistrées.</translation>
    </message>
    <message>
        <source>Alle leerlingen</source>
        <translation>Tous les élèves</translation>
    </message>
    <message>
        <source>Er zijn geen leerlingen voor dit lesuur.</source>
        <translation>Il n&apos;y a pas d&apos;élèves pour cette heure de cours.</translation>
    </message>
    <message>
        <source>Annuleer</source>
        <translation>Annuler</translation>
    </message>
    <message>
        <source>Registreer</source>
        <translation>Enregistrer</translation>
    </message>
    <message>
        <source>Opslaan is mislukt.</source>
        <translation>L&apos;enregistrement a échoué.</translation>
    </message>
</context>
<context>
    <name>AddHourButton</name>
    <message>
        <source>Buiten lessenrooster</source>
        <translation>Hors horaire</translation>
    </message>
</context>
<context>
    <name>AddNewInfo</name>
    <message>
        <source> of een standaard item</source>
        <translation> ou un élément standard</translation>
    </message>
</context>
<context>
    <name>AddNewInfoDialog</name>
    <message>
        <source>Kies een rubriek</source>
        <translation>Choisissez une rubrique</translation>
    </message>
</context>
<context>
    <name>BaseConfiguration</name>
    <message>
        <source>Nieuwe schaalfactor</source>
        <translation>Nouveau facteur d&apos;échelle</translation>
    </message>
    <message>
        <source>Wilt u de nieuwe schaalfactor behouden?
</source>
        <translation>Voulez-vous conserver le nouveau facteur d&apos;échelle&#xa0;?
</translation>
    </message>
    <message>
        <source>Opties dag-/weekplanning</source>
        <translation>Options du planning journalier/hebdomadaire</translation>
    </message>
    <message>
        <source>Toon naam rubriek</source>
        <translation>Afficher le nom de la rubrique</translation>
    </message>
    <message>
        <source>Toon start- en einduur van lesuur</source>
        <translation>Afficher le début et la fin des heures de cours</translation>
    </message>
    <message>
        <source>Max aantal getoonde lijnen van agenda-item</source>
        <translation>Nombre maximal de lignes affichées par élément de l&apos;agenda</translation>
    </message>
    <message>
        <source>Taal</source>
        <translation>Langue</translation>
    </message>
    <message>
        <source>Kleurenpalet</source>
        <translation>Palette de couleurs</translation>
    </message>
    <message>
        <source>Zwart</source>
        <translation>Noir</translation>
    </message>
    <message>
        <source>Blauw/Roos</source>
        <translation>Bleu/Rose</translation>
    </message>
    <message>
        <source>Wit</source>
        <translation>Blanc</translation>
    </message>
    <message>
        <source>Beeld</source>
        <translation>Affichage</translation>
    </message>
    <message>
        <source>Locatie kalender </source>
        <translation>Position du calendrier </translation>
    </message>
    <message>
        <source>Links</source>
        <translation>À gauche</translation>
    </message>
    <message>
        <source>Rechts</source>
        <translation>À droite</translation>
    </message>
    <message>
        <source>Schaalfactor(%) </source>
        <translation>Facteur d&apos;échelle (%) </translation>
    </message>
    <message>
        <source>Versie</source>
        <translation>Version</translation>
    </message>
    <message>
        <source>Acties</source>
        <translation>Actions</translation>
    </message>
    <message>
        <source>Herstel webdata</source>
        <translation>Restaurer les données web</translation>
    </message>
</context>
<context>
    <name>BaseConfigurationDialog</name>
    <message>
        <source>Instellingen</source>
        <translation>Paramètres</translation>
    </message>
</context>
<context>
    <name>CAppData</name>
    <message>
        <source>Opslaan is mislukt.</source>
        <translation>L&apos;enregistrement a échoué.</translation>
    </message>
    <message>
        <source>Toch afsluiten? Wat niet is opgeslagen, gaat verloren.</source>
        <translation>Quitter quand même&#xa0;? Ce qui n&apos;est pas enregistré sera perdu.</translation>
    </message>
    <message>
        <source>Inlezen van gegevens...</source>
        <translation>Lecture des données...</translation>
    </message>
    <message>
        <source>Uploaden van gegevens...</source>
        <translation>Envoi des données...</translation>
    </message>
    <message>
        <source>Gegevens succesvol upgeload.</source>
        <translation>Données envoyées avec succès.</translation>
    </message>
    <message>
        <source>Uploaden van gegevens is mislukt.</source>
        <translation>L&apos;envoi des données a échoué.</translation>
    </message>
    <message>
        <source>Herstellen van webdata...</source>
        <translation>Restauration des données web...</translation>
    </message>
    <message>
        <source>Terugzetten naar fabrieksinstellingen...
Gelieve jouw agenda achteraf zelf terug op te starten.</source>
        <translation>Retour aux paramètres d&apos;usine...
Veuillez ensuite redémarrer vous-même votre agenda.</translation>
    </message>
    <message>
        <source>Downloaden van gegevens...</source>
        <translation>Téléchargement des données...</translation>
    </message>
    <message>
        <source>Zadeve wordt afgesloten wegens fout</source>
        <translation>Zadeve se ferme à cause d&apos;une erreur</translation>
    </message>
    <message>
        <source>Databank kan niet worden aangemaakt. De agenda wordt afgesloten.</source>
        <translation>La base de données ne peut pas être créée. L&apos;agenda sera fermé.</translation>
    </message>
    <message>
        <source>Downloaden mislukte</source>
        <translation>Le téléchargement a échoué</translation>
    </message>
    <message>
        <source>Er is een fout opgetreden tijdens het downloaden van de laatste gegevens. Controleer je internetverbinding of probeer later opnieuw.</source>
        <translation>Une erreur s&apos;est produite lors du téléchargement des dernières données. Vérifiez votre connexion internet ou réessayez plus tard.</translation>
    </message>
    <message>
        <source>%1
Downloaden van gegevens...</source>
        <translation>%1
Téléchargement des données...</translation>
    </message>
    <message>
        <source>Wat je invulde, is op deze computer bewaard en wordt later verstuurd. Controleer je internetverbinding, of log opnieuw in als je wachtwoord veranderd is.</source>
        <translation>Ce que vous avez saisi est conservé sur cet ordinateur et sera envoyé plus tard. Vérifiez votre connexion internet, ou reconnectez-vous si votre mot de passe a changé.</translation>
    </message>
</context>
<context>
    <name>CCellDropDown</name>
    <message>
        <source>Item not in list</source>
        <translation>L&apos;élement choisi doit être membre de la liste</translation>
    </message>
</context>
<context>
    <name>CCondition</name>
    <message>
        <source>Invalid condition %s</source>
        <translation>Condition non valide : %s</translation>
    </message>
</context>
<context>
    <name>CFileErrorData</name>
    <message>
        <source>Bestandsfout %d (os-fout code=%d) in %s</source>
        <translation>Erreur de fichier %d (code erreur os=%d) dans %s</translation>
    </message>
</context>
<context>
    <name>CGridBasic</name>
    <message>
        <source>Kolom breedte	&amp;Breedte		OK	Annuleer</source>
        <translation>Largeur de colonne	&amp;Largeur		OK	Annuler</translation>
    </message>
    <message>
        <source>Rij hoogte	&amp;Hoogte		OK	Annuleer</source>
        <translation>Hauteur de ligne	&amp;Hauteur		OK	Annuler</translation>
    </message>
    <message>
        <source>Klaar</source>
        <translation>Prêt</translation>
    </message>
    <message>
        <source>Deze cel kan niet gewijzigd worden.</source>
        <translation>Cette cellule ne peut pas être modifiée.</translation>
    </message>
    <message>
        <source>Number is out of range.</source>
        <translation>Le nombre est hors limites.</translation>
    </message>
    <message>
        <source>It is not a valid number.</source>
        <translation>Ce nombre n&apos;est pas valide.</translation>
    </message>
    <message>
        <source>It is a wrong date format.</source>
        <translation>Le format de la date est incorrect.</translation>
    </message>
    <message>
        <source>Please terminate input first - press Enter or Esc.</source>
        <translation>Terminez d&apos;abord la saisie : appuyez sur Entrée ou Échap.</translation>
    </message>
    <message>
        <source>Failed to retrieve clipboard data.</source>
        <translation>Impossible de lire le presse-papiers.</translation>
    </message>
    <message>
        <source>Geen gegevens gevonden.</source>
        <translation>Aucune donnée trouvée.</translation>
    </message>
    <message>
        <source>Kan de clipboard niet openen. Een andere toepassing gebruikt hem.</source>
        <translation>Impossible d&apos;ouvrir le presse-papiers. Une autre application l&apos;utilise.</translation>
    </message>
    <message>
        <source>Kan de clipboard niet leeg maken</source>
        <translation>Impossible de vider le presse-papiers</translation>
    </message>
    <message>
        <source>Kleur niet herkend.</source>
        <translation>Couleur non reconnue.</translation>
    </message>
    <message>
        <source>Generic Application Title</source>
        <translation>Application</translation>
    </message>
</context>
<context>
    <name>CHOOSESTUDENTS</name>
    <message>
        <source>Kies leerlingen of klassen</source>
        <translation>Choisissez des élèves ou des classes</translation>
    </message>
    <message>
        <source>Alles</source>
        <translation>Tout</translation>
    </message>
    <message>
        <source>Niets</source>
        <translation>Rien</translation>
    </message>
    <message>
        <source>Van</source>
        <translation>Du</translation>
    </message>
    <message>
        <source>Tot</source>
        <translation>Au</translation>
    </message>
</context>
<context>
    <name>CHttpBase</name>
    <message>
        <source>Aanmelden mislukt. Controleer je internetverbinding of probeer later opnieuw.</source>
        <translation>La connexion a échoué. Vérifiez votre connexion internet ou réessayez plus tard.</translation>
    </message>
</context>
<context>
    <name>CHttpInternetErrorData</name>
    <message>
        <source>Internet fout %d in context %d</source>
        <translation>Erreur internet %d dans le contexte %d</translation>
    </message>
</context>
<context>
    <name>CHttpPageStatus</name>
    <message>
        <source>Internet pagina status: %d</source>
        <translation>Statut de la page internet : %d</translation>
    </message>
</context>
<context>
    <name>CHttpResultError</name>
    <message>
        <source>Internet toegang verboden</source>
        <translation>Accès à internet interdit</translation>
    </message>
    <message>
        <source>Fout op het internet</source>
        <translation>Erreur sur internet</translation>
    </message>
    <message>
        <source>Fout in het Internet-hoofding</source>
        <translation>Erreur dans l&apos;en-tête internet</translation>
    </message>
    <message>
        <source>Ongekende internetmode</source>
        <translation>Mode internet inconnu</translation>
    </message>
    <message>
        <source>Internet bestandsfout</source>
        <translation>Erreur de fichier internet</translation>
    </message>
    <message>
        <source>Internetactie verbroken</source>
        <translation>Action internet interrompue</translation>
    </message>
    <message>
        <source>Internet hoofding kon niet worden toegevoegd</source>
        <translation>L&apos;en-tête internet n&apos;a pas pu être ajouté</translation>
    </message>
    <message>
        <source>Ongekende Internet-status</source>
        <translation>Statut internet inconnu</translation>
    </message>
    <message>
        <source>Internetbestand kon niet worden geopend</source>
        <translation>Le fichier internet n&apos;a pas pu être ouvert</translation>
    </message>
    <message>
        <source>niet geopend</source>
        <translation>non ouvert</translation>
    </message>
    <message>
        <source>Niet-bestaande internetsessie</source>
        <translation>Session internet inexistante</translation>
    </message>
    <message>
        <source>Internet explorer staat offline</source>
        <translation>Internet Explorer est hors ligne</translation>
    </message>
    <message>
        <source>Internet uitzondering</source>
        <translation>Exception internet</translation>
    </message>
    <message>
        <source>Ongekende fout</source>
        <translation>Erreur inconnue</translation>
    </message>
    <message>
        <source>Fout in het cab-formaat</source>
        <translation>Erreur dans le format cab</translation>
    </message>
    <message>
        <source>Bestand kon niet worden geopend</source>
        <translation>Le fichier n&apos;a pas pu être ouvert</translation>
    </message>
    <message>
        <source>Encryptiefout</source>
        <translation>Erreur de chiffrement</translation>
    </message>
    <message>
        <source>Compressiefout</source>
        <translation>Erreur de compression</translation>
    </message>
    <message>
        <source>Een onbepaalde http fout:</source>
        <translation>Une erreur http indéterminée :</translation>
    </message>
</context>
<context>
    <name>CInternetException</name>
    <message>
        <source>Er is geen verbinding met de server</source>
        <translation>Il n&apos;y a pas de connexion avec le serveur</translation>
    </message>
    <message>
        <source>De server antwoordt niet</source>
        <translation>Le serveur ne répond pas</translation>
    </message>
    <message>
        <source>Het internetadres is ongeldig</source>
        <translation>L&apos;adresse internet n&apos;est pas valable</translation>
    </message>
    <message>
        <source>De server is niet gevonden</source>
        <translation>Le serveur n&apos;a pas été trouvé</translation>
    </message>
    <message>
        <source>De internetactie is afgebroken</source>
        <translation>L&apos;action internet a été interrompue</translation>
    </message>
    <message>
        <source>Er kan geen verbinding met de server worden gemaakt</source>
        <translation>Impossible de se connecter au serveur</translation>
    </message>
    <message>
        <source>De verbinding met de server is verbroken</source>
        <translation>La connexion avec le serveur a été interrompue</translation>
    </message>
    <message>
        <source>Het certificaat van de server wordt niet vertrouwd</source>
        <translation>Le certificat du serveur n&apos;est pas approuvé</translation>
    </message>
    <message>
        <source>Het antwoord van de server heeft geen status</source>
        <translation>La réponse du serveur n&apos;a pas de statut</translation>
    </message>
    <message>
        <source>Het antwoord van de server is ongeldig</source>
        <translation>La réponse du serveur n&apos;est pas valable</translation>
    </message>
    <message>
        <source>Er kan geen beveiligde verbinding met de server worden gemaakt</source>
        <translation>Impossible d&apos;établir une connexion sécurisée avec le serveur</translation>
    </message>
</context>
<context>
    <name>CMainWindow</name>
    <message>
        <source>Afsluiten/Uitloggen</source>
        <translation>Quitter/Se déconnecter</translation>
    </message>
    <message>
        <source>Afsluiten</source>
        <translation>Quitter</translation>
    </message>
    <message>
        <source>Uitloggen</source>
        <translation>Se déconnecter</translation>
    </message>
    <message>
        <source>Kies agenda...</source>
        <translation>Choisir un agenda...</translation>
    </message>
    <message>
        <source>Kalender</source>
        <translation>Calendrier</translation>
    </message>
    <message>
        <source>Overzicht</source>
        <translation>Aperçu</translation>
    </message>
    <message>
        <source>Dag</source>
        <translation>Jour</translation>
    </message>
    <message>
        <source>Cursus</source>
        <translation>Cours</translation>
    </message>
    <message>
        <source>Week</source>
        <translation>Semaine</translation>
    </message>
    <message>
        <source>Vandaag</source>
        <translation>Aujourd&apos;hui</translation>
    </message>
    <message>
        <source>Instellingen</source>
        <translation>Paramètres</translation>
    </message>
    <message>
        <source>Afdrukken</source>
        <translation>Imprimer</translation>
    </message>
    <message>
        <source>Afdrukvoorbeeld</source>
        <translation>Aperçu avant impression</translation>
    </message>
    <message>
        <source>PDF</source>
        <translation>PDF</translation>
    </message>
    <message>
        <source>Inlezen van externe opdrachten</source>
        <translation>Importer les devoirs externes</translation>
    </message>
    <message>
        <source>Bezig met inlezen van externe opdrachten</source>
        <translation>Importation des devoirs externes en cours</translation>
    </message>
</context>
<context>
    <name>CPageLoop</name>
    <message>
        <source>De printer is niet beschikbaar. Er werd niets afgedrukt.</source>
        <translation>L&apos;imprimante n&apos;est pas disponible. Rien n&apos;a été imprimé.</translation>
    </message>
    <message>
        <source>Het bestand &quot;%1&quot; kan niet worden geschreven.</source>
        <translation>Impossible d&apos;écrire le fichier « %1 ».</translation>
    </message>
    <message>
        <source>Het afdrukken is onderbroken. Misschien komen er toch enkele bladen uit de printer.</source>
        <translation>L&apos;impression a été interrompue. Quelques feuilles sortiront peut-être quand même de l&apos;imprimante.</translation>
    </message>
</context>
<context>
    <name>CPrintColumnGrid</name>
    <message>
        <source>De tabel heeft meer dan %s cellen.</source>
        <translation>Le tableau compte plus de %s cellules.</translation>
    </message>
</context>
<context>
    <name>CPrintDocumentFile</name>
    <message>
        <source>Ongekende context</source>
        <translation>Contexte inconnu</translation>
    </message>
    <message>
        <source>Ongeldig voorwaarde: %s</source>
        <translation>Condition non valide : %s</translation>
    </message>
    <message>
        <source>Failed to open print definition file `%s`</source>
        <translation>Impossible d&apos;ouvrir la définition d&apos;impression `%s`</translation>
    </message>
    <message>
        <source>Koppeling van verkeerde type objecten onder de naam &apos;%s&apos;.</source>
        <translation>Des objets de types incompatibles sont liés sous le nom &apos;%s&apos;.</translation>
    </message>
    <message>
        <source>Join kan niet worden gedefinieerd:
%s</source>
        <translation>Impossible de définir la jointure :
%s</translation>
    </message>
    <message>
        <source>De definitie bevat te veel objecten of variabelen, of is te diep genest.</source>
        <translation>La définition contient trop d&apos;objets ou de variables, ou trop de niveaux d&apos;imbrication.</translation>
    </message>
    <message>
        <source>De sectie [Document%s] ontbreekt in het afdruk definitie document.</source>
        <translation>La section [Document%s] manque dans la définition d&apos;impression.</translation>
    </message>
    <message>
        <source>Het rapport kan niet worden geladen. Er werd niets afgedrukt.</source>
        <translation>Impossible de charger le rapport. Rien n&apos;a été imprimé.</translation>
    </message>
    <message>
        <source>De koppeling met &apos;%s&apos; leidt terug naar dit object.</source>
        <translation>Le lien vers &apos;%s&apos; ramène à cet objet.</translation>
    </message>
    <message>
        <source>Een haakje is niet gesloten. Controleer het afdruk definitie document.</source>
        <translation>Une parenthèse n&apos;est pas fermée. Vérifiez la définition d&apos;impression.</translation>
    </message>
    <message>
        <source>toekenningsoperator verwacht.</source>
        <translation>opérateur d&apos;affectation attendu.</translation>
    </message>
    <message>
        <source>Dit object kan hier niet worden afgedrukt; wat erop volgt, valt weg.</source>
        <translation>Cet objet ne peut pas être imprimé ici ; ce qui le suit est omis.</translation>
    </message>
    <message>
        <source>Ongeldige join definitie: %s</source>
        <translation>Définition de jointure non valide : %s</translation>
    </message>
    <message>
        <source>Ongekend object &apos;%s&apos;</source>
        <translation>Objet inconnu &apos;%s&apos;</translation>
    </message>
    <message>
        <source>Geneste ItemBlok met meer dan 1 kolom worden niet ondersteund.</source>
        <translation>Un ItemBlok imbriqué ne peut pas avoir plus d&apos;une colonne.</translation>
    </message>
</context>
<context>
    <name>CPrintDocumentGrid</name>
    <message>
        <source>Een cel bevat zowel tekst als algemene informatie. Dit is ongeldig.</source>
        <translation>Une cellule contient à la fois du texte et des informations générales. Ce n&apos;est pas permis.</translation>
    </message>
    <message>
        <source>Gekoppeld object kan niet worden bepaald:
%s</source>
        <translation>Impossible de déterminer l&apos;objet lié :
%s</translation>
    </message>
</context>
<context>
    <name>CPrintFilename</name>
    <message>
        <source>Invalid Filename title</source>
        <translation>Nom de fichier non valide</translation>
    </message>
    <message>
        <source>Ongeldige email parameter: %s</source>
        <translation>Paramètre d&apos;e-mail non valide : %s</translation>
    </message>
    <message>
        <source>Het bestand kon niet volledig worden geschreven.</source>
        <translation>Le fichier n&apos;a pas pu être écrit entièrement.</translation>
    </message>
    <message>
        <source>Invalid filename &quot;%s&quot;=&quot;%s&quot;
%s</source>
        <translation>Nom de fichier non valide &quot;%s&quot;=&quot;%s&quot;
%s</translation>
    </message>
</context>
<context>
    <name>CPrintObjects</name>
    <message>
        <source>De doorlopende tekst past op geen enkele pagina; het einde valt weg.</source>
        <translation>Le texte continu ne tient sur aucune page ; la fin est perdue.</translation>
    </message>
</context>
<context>
    <name>CPrintPageFormatter</name>
    <message>
        <source>De afdruk komt niet ten einde: dit onderdeel past op geen enkele pagina.</source>
        <translation>L&apos;impression ne peut pas aboutir : cet élément ne tient sur aucune page.</translation>
    </message>
</context>
<context>
    <name>CPrintPreviewDialog</name>
    <message>
        <source>Print Preview</source>
        <translation>Aperçu</translation>
    </message>
    <message>
        <source>Fit width</source>
        <translation>Ajuster en largeur</translation>
    </message>
    <message>
        <source>Fit page</source>
        <translation>Ajuster à une page</translation>
    </message>
    <message>
        <source>%1%</source>
        <translation>%1%</translation>
    </message>
    <message>
        <source>Zoom out</source>
        <translation>Zoom out</translation>
    </message>
    <message>
        <source>Zoom in</source>
        <translation>Zoom in</translation>
    </message>
    <message>
        <source>First page</source>
        <translation>La première page</translation>
    </message>
    <message>
        <source>Previous page</source>
        <translation>Page précédente</translation>
    </message>
    <message>
        <source>Next page</source>
        <translation>Page suivante</translation>
    </message>
    <message>
        <source>Last page</source>
        <translation>La dernière page</translation>
    </message>
    <message>
        <source>Show single page</source>
        <translation>Montrer une seule page</translation>
    </message>
    <message>
        <source>Show facing pages</source>
        <translation>Montrer deux pages</translation>
    </message>
    <message>
        <source>Show overview of all pages</source>
        <translation>Montrer un aperçu de toutes les pages</translation>
    </message>
    <message>
        <source>Page setup</source>
        <translation>Options impression</translation>
    </message>
    <message>
        <source>Print</source>
        <translation>Imprimer</translation>
    </message>
    <message>
        <source>Export to PDF</source>
        <translation>Exportation vers PDF</translation>
    </message>
</context>
<context>
    <name>CPrintReadDef</name>
    <message>
        <source>De definitie is te groot of herhaalt zich zonder einde.</source>
        <translation>La définition est trop grande ou se répète sans fin.</translation>
    </message>
    <message>
        <source>Unknown prepared procedure</source>
        <translation>Procédure préparée inconnue</translation>
    </message>
    <message>
        <source>Infinite recursion in %s</source>
        <translation>Récursion infinie dans %s</translation>
    </message>
    <message>
        <source>on line</source>
        <translation>à la ligne</translation>
    </message>
    <message>
        <source>Called from line </source>
        <translation>Appelé à la ligne </translation>
    </message>
    <message>
        <source>in</source>
        <translation>dans</translation>
    </message>
    <message>
        <source>Er zijn nog meer fouten; die worden niet getoond.</source>
        <translation>Il y a d&apos;autres erreurs, qui ne sont pas affichées.</translation>
    </message>
    <message>
        <source>No proc name</source>
        <translation>La procédure n&apos;a pas de nom</translation>
    </message>
    <message>
        <source>Invalid proc argument</source>
        <translation>Argument de procédure non valide</translation>
    </message>
    <message>
        <source>Nested proc not supported</source>
        <translation>Les procédures ne peuvent pas être imbriquées</translation>
    </message>
    <message>
        <source>Proc %s has no end</source>
        <translation>La procédure %s n&apos;a pas de fin</translation>
    </message>
    <message>
        <source>Proc %s not found</source>
        <translation>Procédure %s introuvable</translation>
    </message>
</context>
<context>
    <name>CPrintRepeat</name>
    <message>
        <source>Te veel herhalingen; de rest wordt niet afgedrukt.</source>
        <translation>Trop de répétitions ; le reste n&apos;est pas imprimé.</translation>
    </message>
</context>
<context>
    <name>CPrintTextFieldAsk</name>
    <message>
        <source>OK	Cancel</source>
        <translation>OK	Annuler</translation>
    </message>
</context>
<context>
    <name>CProgramPrinter</name>
    <message>
        <source>De laatste gegevens konden niet worden gedownload. De afdruk is misschien onvolledig.</source>
        <translation>Les dernières données n&apos;ont pas pu être téléchargées. L&apos;impression est peut-être incomplète.</translation>
    </message>
    <message>
        <source>Geen toegang</source>
        <translation>Accès refusé</translation>
    </message>
    <message>
        <source>De school laat niet toe dat je de agenda&apos;s van leerlingen bekijkt. Ze blijven leeg in de afdruk.</source>
        <translation>L&apos;école ne vous autorise pas à consulter les agendas des élèves. Ils restent vides à l&apos;impression.</translation>
    </message>
</context>
<context>
    <name>CPropertyChooseDocument</name>
    <message>
        <source>Kies een afdruk document</source>
        <translation>Choisissez un document à imprimer</translation>
    </message>
</context>
<context>
    <name>CPropertyChooseStudent</name>
    <message>
        <source>Selecteer de klassen, leerlingen of leerkrachten</source>
        <translation>Sélectionnez les classes, les élèves ou les enseignants</translation>
    </message>
</context>
<context>
    <name>CPropertyOptionalCondition</name>
    <message>
        <source>Selecteer de gewenste opties.</source>
        <translation>Sélectionnez les options souhaitées.</translation>
    </message>
</context>
<context>
    <name>CQPrintView</name>
    <message>
        <source>De printer &quot;%1&quot; bestaat niet.</source>
        <translation>L&apos;imprimante « %1 » n&apos;existe pas.</translation>
    </message>
    <message>
        <source>Afdrukken naar PDF</source>
        <translation>Imprimer vers PDF</translation>
    </message>
    <message>
        <source>PDF bestanden (*.pdf)</source>
        <translation>Fichiers PDF (*.pdf)</translation>
    </message>
</context>
<context>
    <name>CWebLogin</name>
    <message>
        <source>Ongeldige schoolafkorting</source>
        <translation>Abréviation d&apos;école non valable</translation>
    </message>
    <message>
        <source>Ongeldige gebruikersnaam/wachtwoord (foutcode %1)</source>
        <translation>Nom d&apos;utilisateur ou mot de passe incorrect (code d&apos;erreur %1)</translation>
    </message>
    <message>
        <source>foutcode %1</source>
        <translation>code d&apos;erreur %1</translation>
    </message>
    <message>
        <source>Inloggen mislukte.</source>
        <translation>La connexion a échoué.</translation>
    </message>
    <message>
        <source>Aanmelden mislukt. In de map %1 kan geen bestand worden geschreven.</source>
        <translation>La connexion a échoué. Impossible d&apos;écrire un fichier dans le dossier %1.</translation>
    </message>
</context>
<context>
    <name>CZadeveStarterAfterUpdate</name>
    <message>
        <source>Bezig met installeren van de nieuwe versie. Even geduld alstublieft.</source>
        <translation>Installation de la nouvelle version en cours. Veuillez patienter.</translation>
    </message>
    <message>
        <source>Nieuwe versie is geïnstalleerd. Zadeve wordt opnieuw opgestart.</source>
        <translation>La nouvelle version est installée. Zadeve va redémarrer.</translation>
    </message>
    <message>
        <source>Automatisch opstarten van agenda is mislukt. Gelieve zelf de agenda opnieuw op te starten.</source>
        <translation>Le redémarrage automatique de l&apos;agenda a échoué. Veuillez le redémarrer vous-même.</translation>
    </message>
</context>
<context>
    <name>CZadeveUpdater</name>
    <message>
        <source>Uw huidige versie is %1. Wilt u upgraden naar de nieuwste versie: %2?</source>
        <translation>Votre version actuelle est %1. Voulez-vous passer à la dernière version : %2&#xa0;?</translation>
    </message>
    <message>
        <source>Nieuwe versie beschikbaar</source>
        <translation>Nouvelle version disponible</translation>
    </message>
    <message>
        <source>Bezig met downloaden van nieuwe versie. Even geduld alstublieft.</source>
        <translation>Téléchargement de la nouvelle version en cours. Veuillez patienter.</translation>
    </message>
    <message>
        <source>Fout tijdens update</source>
        <translation>Erreur lors de la mise à jour</translation>
    </message>
    <message>
        <source>De update kon niet worden uitgevoerd. Gelieve zelf de laatste versie te installeren.</source>
        <translation>La mise à jour n&apos;a pas pu être effectuée. Veuillez installer vous-même la dernière version.</translation>
    </message>
</context>
<context>
    <name>CalendarZenta</name>
    <message>
        <source>ma</source>
        <translation>lu</translation>
    </message>
    <message>
        <source>di</source>
        <translation>ma</translation>
    </message>
    <message>
        <source>wo</source>
        <translation>me</translation>
    </message>
    <message>
        <source>do</source>
        <translation>je</translation>
    </message>
    <message>
        <source>vr</source>
        <translation>ve</translation>
    </message>
    <message>
        <source>za</source>
        <translation>sa</translation>
    </message>
    <message>
        <source>zo</source>
        <translation>di</translation>
    </message>
    <message>
        <source>Januari</source>
        <translation>Janvier</translation>
    </message>
    <message>
        <source>Februari</source>
        <translation>Février</translation>
    </message>
    <message>
        <source>Maart</source>
        <translation>Mars</translation>
    </message>
    <message>
        <source>April</source>
        <translation>Avril</translation>
    </message>
    <message>
        <source>Mei</source>
        <translation>Mai</translation>
    </message>
    <message>
        <source>Juni</source>
        <translation>Juin</translation>
    </message>
    <message>
        <source>Juli</source>
        <translation>Juillet</translation>
    </message>
    <message>
        <source>Augustus</source>
        <translation>Août</translation>
    </message>
    <message>
        <source>September</source>
        <translation>Septembre</translation>
    </message>
    <message>
        <source>Oktober</source>
        <translation>Octobre</translation>
    </message>
    <message>
        <source>November</source>
        <translation>Novembre</translation>
    </message>
    <message>
        <source>December</source>
        <translation>Décembre</translation>
    </message>
    <message>
        <source>Vorige maand</source>
        <translation>Mois précédent</translation>
    </message>
    <message>
        <source>Volgende maand</source>
        <translation>Mois suivant</translation>
    </message>
</context>
<context>
    <name>CheckGroup</name>
    <message>
        <source>Leerlingen verbergen</source>
        <translation>Masquer les élèves</translation>
    </message>
    <message>
        <source>Leerlingen tonen</source>
        <translation>Afficher les élèves</translation>
    </message>
</context>
<context>
    <name>ChoiceList</name>
    <message>
        <source>Zoeken</source>
        <translation>Rechercher</translation>
    </message>
</context>
<context>
    <name>ClassDialog</name>
    <message>
        <source>Kies een klas</source>
        <translation>Choisissez une classe</translation>
    </message>
</context>
<context>
    <name>ColorDialog</name>
    <message>
        <source>Kleur</source>
        <translation>Couleur</translation>
    </message>
    <message>
        <source>Geen kleur</source>
        <translation>Aucune couleur</translation>
    </message>
</context>
<context>
    <name>CopyInfoHeader</name>
    <message>
        <source>Klik op de lesuren waarnaar je wil kopiëren.</source>
        <translation>Cliquez sur les heures de cours vers lesquelles vous voulez copier.</translation>
    </message>
    <message>
        <source>Annuleer</source>
        <translation>Annuler</translation>
    </message>
    <message>
        <source>Bevestig</source>
        <translation>Confirmer</translation>
    </message>
</context>
<context>
    <name>CourseDialog</name>
    <message>
        <source>Kies een cursus</source>
        <translation>Choisissez un cours</translation>
    </message>
    <message>
        <source>Eigen agenda</source>
        <translation>Mon agenda</translation>
    </message>
</context>
<context>
    <name>CourseView</name>
    <message>
        <source>Geen lesuren van deze cursus</source>
        <translation>Aucune heure pour ce cours</translation>
    </message>
</context>
<context>
    <name>CourseViewConfiguration</name>
    <message>
        <source>Getoonde cursus</source>
        <translation>Cours affiché</translation>
    </message>
    <message>
        <source>Geen cursussen</source>
        <translation>Aucun cours</translation>
    </message>
</context>
<context>
    <name>CustomHourTimes</name>
    <message>
        <source>Van</source>
        <translation>De</translation>
    </message>
    <message>
        <source>tot</source>
        <translation>à</translation>
    </message>
</context>
<context>
    <name>Day</name>
    <message>
        <source>Geen lessen op deze dag</source>
        <translation>Pas de cours ce jour-là</translation>
    </message>
</context>
<context>
    <name>DefaultInfoEditor</name>
    <message>
        <source>Standaard item</source>
        <translation>Élément standard</translation>
    </message>
</context>
<context>
    <name>DefaultInfos</name>
    <message>
        <source>Standaard items</source>
        <translation>Éléments standard</translation>
    </message>
    <message>
        <source>Bent u zeker dat u dit standaard item wil verwijderen?</source>
        <translation>Voulez-vous vraiment supprimer cet élément standard&#xa0;?</translation>
    </message>
    <message>
        <source>Verwijderen</source>
        <translation>Supprimer</translation>
    </message>
    <message>
        <source>Nieuw standaard item</source>
        <translation>Nouvel élément standard</translation>
    </message>
</context>
<context>
    <name>DialogFrame</name>
    <message>
        <source>Sluiten</source>
        <translation>Fermer</translation>
    </message>
</context>
<context>
    <name>FactoryResetOverlay</name>
    <message>
        <source>Terug naar fabrieksinstellingen: agenda wordt afgesloten 
Alle data die nog niet verzonden is naar de web gaat verloren!</source>
        <translation>Retour aux paramètres d&apos;usine : l&apos;agenda sera fermé 
Toutes les données qui n&apos;ont pas encore été envoyées au web seront perdues&#xa0;!</translation>
    </message>
    <message>
        <source>Annuleer</source>
        <translation>Annuler</translation>
    </message>
    <message>
        <source>Terug naar fabrieksinstellingen?</source>
        <translation>Retour aux paramètres d&apos;usine&#xa0;?</translation>
    </message>
    <message>
        <source>Wat nog niet verzonden is, gaat verloren.</source>
        <translation>Ce qui n&apos;a pas encore été envoyé sera perdu.</translation>
    </message>
</context>
<context>
    <name>HourColor</name>
    <message>
        <source>Ja, voor alle lesuren</source>
        <translation>Oui, pour toutes les heures</translation>
    </message>
    <message>
        <source>Nee, enkel voor deze cel</source>
        <translation>Non, cette case seulement</translation>
    </message>
    <message>
        <source>Kleur instellen voor hele cursus?</source>
        <translation>Appliquer la couleur à tout le cours&#xa0;?</translation>
    </message>
    <message>
        <source>Wil je deze kleur gebruiken voor alle lesuren van deze cursus?</source>
        <translation>Voulez-vous utiliser cette couleur pour toutes les heures de ce cours&#xa0;?</translation>
    </message>
</context>
<context>
    <name>HourEditor</name>
    <message>
        <source>Opslaan is mislukt.</source>
        <translation>L&apos;enregistrement a échoué.</translation>
    </message>
    <message>
        <source>Kleur</source>
        <translation>Couleur</translation>
    </message>
    <message>
        <source>Nog geen items voor dit lesuur.</source>
        <translation>Aucun élément pour cette heure de cours.</translation>
    </message>
</context>
<context>
    <name>HourEditorDialog</name>
    <message>
        <source>Buiten lessenrooster</source>
        <translation>Hors horaire</translation>
    </message>
    <message>
        <source>Nieuw</source>
        <translation>Nouveau</translation>
    </message>
    <message>
        <source>Koppel cursus</source>
        <translation>Lier un cours</translation>
    </message>
    <message>
        <source>Klasagenda</source>
        <translation>Agenda de classe</translation>
    </message>
    <message>
        <source>Aanwezigen</source>
        <translation>Présences</translation>
    </message>
    <message>
        <source>Leerlingen</source>
        <translation>Élèves</translation>
    </message>
</context>
<context>
    <name>InfoEditor</name>
    <message>
        <source>Afgewerkt</source>
        <translation>Terminé</translation>
    </message>
    <message>
        <source>Bent u zeker dat u dit item wil verwijderen?</source>
        <translation>Voulez-vous vraiment supprimer cet élément&#xa0;?</translation>
    </message>
    <message>
        <source>Zichtbaar voor</source>
        <translation>Visible pour</translation>
    </message>
    <message>
        <source>Kopiëren naar andere lesuren</source>
        <translation>Copier vers d&apos;autres heures</translation>
    </message>
    <message>
        <source>Verwijderen</source>
        <translation>Supprimer</translation>
    </message>
    <message>
        <source>Dit item is zichtbaar voor:</source>
        <translation>Cet élément est visible pour :</translation>
    </message>
</context>
<context>
    <name>InfoStudentTarget</name>
    <message>
        <source>Zichtbaar voor</source>
        <translation>Visible pour</translation>
    </message>
    <message>
        <source>Dit item is zichtbaar voor:</source>
        <translation>Cet élément est visible pour :</translation>
    </message>
    <message>
        <source>Dit item is &lt;b&gt;zichtbaar voor de hele cursus&lt;/b&gt;. Duid de gewenste leerlingen aan als je dit enkel voor hen zichtbaar wil maken.</source>
        <translation>Cet élément est &lt;b&gt;visible pour tout le cours&lt;/b&gt;. Cochez les élèves souhaités pour ne le rendre visible que pour eux.</translation>
    </message>
    <message>
        <source>Dit item is &lt;b&gt;enkel zichtbaar voor jezelf&lt;/b&gt;. Duid de gewenste leerlingen aan als je dit ook voor hen zichtbaar wil maken.</source>
        <translation>Cet élément n&apos;est &lt;b&gt;visible que pour vous&lt;/b&gt;. Cochez les élèves souhaités pour le rendre également visible pour eux.</translation>
    </message>
    <message>
        <source>Leerjaar %1</source>
        <translation>Année %1</translation>
    </message>
</context>
<context>
    <name>Language</name>
    <message>
        <source>LanguageName</source>
        <translation>Français</translation>
    </message>
</context>
<context>
    <name>MainWindow</name>
    <message>
        <source>Zadeve</source>
        <translation>Zadeve</translation>
    </message>
    <message>
        <source>Inloggen...</source>
        <translation>Connexion...</translation>
    </message>
    <message>
        <source>Downloaden gegevens...</source>
        <translation>Téléchargement des données...</translation>
    </message>
</context>
<context>
    <name>MessageBox</name>
    <message>
        <source>Ja</source>
        <translation>Oui</translation>
    </message>
    <message>
        <source>Nee</source>
        <translation>Non</translation>
    </message>
    <message>
        <source>Ok</source>
        <translation>OK</translation>
    </message>
    <message>
        <source> sec</source>
        <translation> s</translation>
    </message>
</context>
<context>
    <name>OPTIONALCONDITION</name>
    <message>
        <source>Kies een optie voor het document</source>
        <translation>Choisissez une option pour le document</translation>
    </message>
</context>
<context>
    <name>OkButton</name>
    <message>
        <source>Ok</source>
        <translation>OK</translation>
    </message>
</context>
<context>
    <name>PRINTDEF_ERROR</name>
    <message>
        <source>Foutenoverzicht</source>
        <translation>Liste des erreurs</translation>
    </message>
    <message>
        <source>Er zijn fouten gevonden in de afdrukdefinities</source>
        <translation>Des erreurs ont été trouvées dans les définitions d&apos;impression</translation>
    </message>
    <message>
        <source>&amp;Sluit</source>
        <translation>&amp;Fermer</translation>
    </message>
</context>
<context>
    <name>PROPCHOOSEDOCUMENT</name>
    <message>
        <source>Kies document</source>
        <translation>Choisir un document</translation>
    </message>
</context>
<context>
    <name>PasswordDialog</name>
    <message>
        <source>Inloggen</source>
        <translation>Se connecter</translation>
    </message>
    <message>
        <source>Schoolafkorting: </source>
        <translation>Abréviation de l&apos;école : </translation>
    </message>
    <message>
        <source>Gebruikersnaam: </source>
        <translation>Nom d&apos;utilisateur : </translation>
    </message>
    <message>
        <source>Wachtwoord: </source>
        <translation>Mot de passe : </translation>
    </message>
    <message>
        <source>Aangemeld blijven</source>
        <translation>Rester connecté</translation>
    </message>
    <message>
        <source>Zenta login</source>
        <translation>Connexion Zenta</translation>
    </message>
    <message>
        <source>Externe login</source>
        <translation>Login externe</translation>
    </message>
    <message>
        <source>Afsluiten</source>
        <translation>Quitter</translation>
    </message>
</context>
<context>
    <name>PlanningAssistentDialog</name>
    <message>
        <source>Klasagenda</source>
        <translation>Agenda de classe</translation>
    </message>
</context>
<context>
    <name>QObject</name>
    <message>
        <source>File exception</source>
        <translation>Exception de fichier</translation>
    </message>
    <message>
        <source>Unspecified error occured.</source>
        <translation>Une erreur indéterminée s&apos;est produite.</translation>
    </message>
    <message>
        <source>File</source>
        <translation>Fichier</translation>
    </message>
    <message>
        <source>not found</source>
        <translation>introuvable</translation>
    </message>
    <message>
        <source>Bad path to</source>
        <translation>Chemin incorrect vers</translation>
    </message>
    <message>
        <source>Too many files are open during opening of</source>
        <translation>Trop de fichiers sont ouverts lors de l&apos;ouverture de</translation>
    </message>
    <message>
        <source>Access denied to</source>
        <translation>Accès refusé à</translation>
    </message>
    <message>
        <source>Invalid File</source>
        <translation>Fichier non valable</translation>
    </message>
    <message>
        <source>Failure in removing current directory for</source>
        <translation>Impossible de supprimer le dossier actuel pour</translation>
    </message>
    <message>
        <source>Directory is full when writing to </source>
        <translation>Le dossier est plein lors de l&apos;écriture dans </translation>
    </message>
    <message>
        <source>Bad seek to</source>
        <translation>Mauvais positionnement dans</translation>
    </message>
    <message>
        <source>Hardware error </source>
        <translation>Erreur matérielle </translation>
    </message>
    <message>
        <source>Sharing violation to</source>
        <translation>Violation de partage de</translation>
    </message>
    <message>
        <source>Lock violation to</source>
        <translation>Violation de verrouillage de</translation>
    </message>
    <message>
        <source>disk full when operating to</source>
        <translation>disque plein lors du traitement de</translation>
    </message>
    <message>
        <source>End of file reached for</source>
        <translation>Fin de fichier atteinte pour</translation>
    </message>
    <message>
        <source>Internal file handle to</source>
        <translation>Le descripteur interne de</translation>
    </message>
    <message>
        <source>is invalid</source>
        <translation>n&apos;est pas valable</translation>
    </message>
    <message>
        <source>File Exception file error</source>
        <translation>Exception de fichier, erreur de fichier</translation>
    </message>
    <message>
        <source>os-error</source>
        <translation>erreur os</translation>
    </message>
    <message>
        <source>not found.</source>
        <translation>introuvable.</translation>
    </message>
    <message>
        <source>now</source>
        <comment>COleDateTime</comment>
        <translation>maintenant</translation>
    </message>
    <message>
        <source>Ongeldige uitdrukking:</source>
        <translation>Expression non valable :</translation>
    </message>
    <message>
        <source>Bezig met afdrukken
%1
Pagina: %2</source>
        <translation>Impression en cours
%1
Page : %2</translation>
    </message>
    <message>
        <source>Ongekend woord: %s</source>
        <translation>Mot inconnu : %s</translation>
    </message>
    <message>
        <source> Rij: </source>
        <translation> Ligne : </translation>
    </message>
    <message>
        <source> Kolom: </source>
        <translation> Colonne : </translation>
    </message>
</context>
<context>
    <name>RecentInfos</name>
    <message>
        <source>Overzicht</source>
        <translation>Aperçu</translation>
    </message>
    <message>
        <source>Instellingen overzicht &amp; maandkalender</source>
        <translation>Paramètres de l&apos;aperçu et du calendrier mensuel</translation>
    </message>
    <message>
        <source>&lt;i&gt;Geen recente infos&lt;/i&gt;</source>
        <translation>&lt;i&gt;Aucune info récente&lt;/i&gt;</translation>
    </message>
</context>
<context>
    <name>RecentInfosConfigurationDialog</name>
    <message>
        <source>Instellingen overzicht &amp; maandkalender</source>
        <translation>Paramètres de l&apos;aperçu et du calendrier mensuel</translation>
    </message>
    <message>
        <source>Toon de volgende elementen</source>
        <translation>Afficher les éléments suivants</translation>
    </message>
    <message>
        <source>Dag van de week</source>
        <translation>Jour de la semaine</translation>
    </message>
    <message>
        <source>Datum (dag/maand)</source>
        <translation>Date (jour/mois)</translation>
    </message>
    <message>
        <source>Uur</source>
        <translation>Heure</translation>
    </message>
    <message>
        <source>Vak</source>
        <translation>Matière</translation>
    </message>
    <message>
        <source>Klassen</source>
        <translation>Classes</translation>
    </message>
    <message>
        <source>Categorie</source>
        <translation>Catégorie</translation>
    </message>
    <message>
        <source>Naam van creator</source>
        <translation>Nom du créateur</translation>
    </message>
    <message>
        <source>Kleur leerling/leerkracht</source>
        <translation>Couleur élève/enseignant</translation>
    </message>
    <message>
        <source>Info</source>
        <translation>Info</translation>
    </message>
</context>
<context>
    <name>SEARCH</name>
    <message>
        <source>Zoeken</source>
        <translation>Rechercher</translation>
    </message>
    <message>
        <source>&amp;Zoeken naar</source>
        <translation>&amp;Rechercher</translation>
    </message>
    <message>
        <source>Vervang &amp;door</source>
        <translation>Remplacer &amp;par</translation>
    </message>
    <message>
        <source>Zoe&amp;ken naar volledige woorden</source>
        <translation>&amp;Mots entiers uniquement</translation>
    </message>
    <message>
        <source>Respecteer &amp;hoofd/kleine letters</source>
        <translation>Respecter la &amp;casse</translation>
    </message>
    <message>
        <source>Vervang</source>
        <translation>Remplacer</translation>
    </message>
    <message>
        <source>&amp;Volgende</source>
        <translation>&amp;Suivant</translation>
    </message>
    <message>
        <source>V&amp;orige</source>
        <translation>Précé&amp;dent</translation>
    </message>
    <message>
        <source>A&amp;lles</source>
        <translation>&amp;Tout</translation>
    </message>
    <message>
        <source>Zoek</source>
        <translation>Rechercher</translation>
    </message>
    <message>
        <source>Vol&amp;gende</source>
        <translation>Sui&amp;vant</translation>
    </message>
    <message>
        <source>Vor&amp;ige</source>
        <translation>Précéd&amp;ent</translation>
    </message>
    <message>
        <source>&amp;Annuleer</source>
        <translation>&amp;Annuler</translation>
    </message>
</context>
<context>
    <name>STRING</name>
    <message>
        <source>OK</source>
        <translation>OK</translation>
    </message>
    <message>
        <source>Annuleer</source>
        <translation>Annuler</translation>
    </message>
</context>
<context>
    <name>ShownInfos</name>
    <message>
        <source>Verberg de afgewerkte items</source>
        <translation>Masquer les éléments terminés</translation>
    </message>
    <message>
        <source>Getoonde categorieën</source>
        <translation>Catégories affichées</translation>
    </message>
    <message>
        <source>Niets/alles selecteren</source>
        <translation>Tout sélectionner/désélectionner</translation>
    </message>
    <message>
        <source>Toon items gecreëerd door ...</source>
        <translation>Afficher les éléments créés par ...</translation>
    </message>
    <message>
        <source>Leerkrachten</source>
        <translation>Enseignants</translation>
    </message>
    <message>
        <source>Leerling</source>
        <translation>Élève</translation>
    </message>
</context>
<context>
    <name>SidePanelToggler</name>
    <message>
        <source>Opties verbergen</source>
        <translation>Masquer les options</translation>
    </message>
    <message>
        <source>Opties tonen</source>
        <translation>Afficher les options</translation>
    </message>
</context>
<context>
    <name>StudentConfigurator</name>
    <message>
        <source>Leerlingenconfigurator</source>
        <translation>Configuration des élèves</translation>
    </message>
    <message>
        <source>Kies de leerlingen </source>
        <translation>Choisissez les élèves </translation>
    </message>
    <message>
        <source>Alle leerlingen</source>
        <translation>Tous les élèves</translation>
    </message>
    <message>
        <source>Geen leerlingen</source>
        <translation>Aucun élève</translation>
    </message>
    <message>
        <source>Toepassen voor</source>
        <translation>Appliquer à</translation>
    </message>
    <message>
        <source>dit lesuur, enkel de huidige dag</source>
        <translation>cette heure de cours, uniquement ce jour</translation>
    </message>
    <message>
        <source>dit lesuur, alle toekomstige weken</source>
        <translation>cette heure de cours, toutes les semaines à venir</translation>
    </message>
    <message>
        <source>alle lesuren van deze cursus vanaf de huidige dag</source>
        <translation>toutes les heures de ce cours à partir de ce jour</translation>
    </message>
    <message>
        <source>Lesuurspecifieke configuraties overschrijven</source>
        <translation>Remplacer les configurations propres à une heure de cours</translation>
    </message>
    <message>
        <source>Annuleer</source>
        <translation>Annuler</translation>
    </message>
    <message>
        <source>Toepassen</source>
        <translation>Appliquer</translation>
    </message>
    <message>
        <source>Opslaan is mislukt.</source>
        <translation>L&apos;enregistrement a échoué.</translation>
    </message>
    <message>
        <source>Enkel dit lesuur</source>
        <translation>Cette heure seulement</translation>
    </message>
    <message>
        <source>Alle lesuren</source>
        <translation>Toutes les heures</translation>
    </message>
    <message>
        <source>Alle weken</source>
        <translation>Toutes les semaines</translation>
    </message>
    <message>
        <source>Wanneer zijn er geen leerlingen?</source>
        <translation>Quand n&apos;y a-t-il pas d&apos;élèves&#xa0;?</translation>
    </message>
    <message>
        <source>In die lesuren zien de leerlingen ook geen huistaken en toetsen meer.</source>
        <translation>Les élèves ne verront plus les devoirs et les contrôles de ces heures.</translation>
    </message>
</context>
<context>
    <name>StudentDialog</name>
    <message>
        <source>Kies een leerling</source>
        <translation>Choisissez un élève</translation>
    </message>
</context>
<context>
    <name>ToolBar</name>
    <message>
        <source>Menu</source>
        <translation>Menu</translation>
    </message>
</context>
<context>
    <name>UserSlider</name>
    <message>
        <source>Vorige leerling</source>
        <translation>Élève précédent</translation>
    </message>
    <message>
        <source>Vorige week</source>
        <translation>Semaine précédente</translation>
    </message>
    <message>
        <source>Vorige dag</source>
        <translation>Jour précédent</translation>
    </message>
    <message>
        <source>Volgende leerling</source>
        <translation>Élève suivant</translation>
    </message>
    <message>
        <source>Volgende week</source>
        <translation>Semaine suivante</translation>
    </message>
    <message>
        <source>Volgende dag</source>
        <translation>Jour suivant</translation>
    </message>
</context>
<context>
    <name>UserSwitcher</name>
    <message>
        <source>Er zijn geen leerlingen aan u gekoppeld.</source>
        <translation>Aucun élève n&apos;est lié à votre compte.</translation>
    </message>
    <message>
        <source>Geen leerlingen</source>
        <translation>Aucun élève</translation>
    </message>
    <message>
        <source>Je hebt geen cursussen en kan daardoor geen agenda&apos;s van leerlingen bekijken.</source>
        <translation>Vous n&apos;avez pas de cours et ne pouvez donc pas consulter les agendas des élèves.</translation>
    </message>
    <message>
        <source>Aan deze cursus zijn geen klassen gekoppeld, er zijn dus ook geen agenda&apos;s van leerlingen.</source>
        <translation>Aucune classe n&apos;est liée à ce cours, il n&apos;y a donc pas d&apos;agendas d&apos;élèves.</translation>
    </message>
    <message>
        <source>Deze klas bevat geen leerlingen.</source>
        <translation>Cette classe ne contient pas d&apos;élèves.</translation>
    </message>
</context>
<context>
    <name>VersionText</name>
    <message>
        <source>Uw huidige versie is %1.</source>
        <translation>Votre version actuelle est %1.</translation>
    </message>
    <message>
        <source>Uw huidige versie is %1. Er is &lt;font color=&apos;red&apos;&gt;een nieuwere versie&lt;/font&gt; beschikbaar: %2. Klik &lt;a href=&apos;doInstall&apos;&gt;hier&lt;/a&gt; om de laatste versie te installeren.</source>
        <translation>Votre version actuelle est %1. &lt;font color=&apos;red&apos;&gt;Une version plus récente&lt;/font&gt; est disponible : %2. Cliquez &lt;a href=&apos;doInstall&apos;&gt;ici&lt;/a&gt; pour installer la dernière version.</translation>
    </message>
    <message>
        <source>Uw huidige versie %1 is &lt;font color=&apos;green&apos;&gt;up to date&lt;/font&gt;.</source>
        <translation>Votre version actuelle %1 est &lt;font color=&apos;green&apos;&gt;à jour&lt;/font&gt;.</translation>
    </message>
</context>
<context>
    <name>WebViewLogin</name>
    <message>
        <source>Even geduld ...</source>
        <translation>Un instant ...</translation>
    </message>
</context>
<context>
    <name>WeekConfiguration</name>
    <message>
        <source>Opties weekplanning</source>
        <translation>Options du planning hebdomadaire</translation>
    </message>
    <message>
        <source>Verberg de lessen zonder items</source>
        <translation>Masquer les cours sans éléments</translation>
    </message>
    <message>
        <source>Compacte beeldmodus</source>
        <translation>Mode d&apos;affichage compact</translation>
    </message>
</context>
<context>
    <name>WorkingMessage</name>
    <message>
        <source>Cancel</source>
        <translation>Annuler</translation>
    </message>
</context>
<context>
    <name>Zadeve::CInfo</name>
    <message>
        <source>van %1 tot %2</source>
        <translation>de %1 à %2</translation>
    </message>
    <message>
        <source>lessen gaan niet door van %1 tot %2</source>
        <translation>les cours n&apos;ont pas lieu de %1 à %2</translation>
    </message>
</context>
</TS>
