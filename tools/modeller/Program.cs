using Modeller;

// Makes the named models or maps below content/:    dotnet run --project tools/modeller -- make AshWolf models/heroes Field_Tarsk_01
// Draws some of them into build/pictures/:          dotnet run --project tools/modeller -- show models/tarsk/House …
// Draws a map, seen from one place towards another: dotnet run --project tools/modeller -- visit Field_Tarsk_01 "0 4 -41" "0 2 -20" [HIGH]
// Draws a map's map and loading pictures:           dotnet run --project tools/modeller -- picture Field_Tarsk_01
// Makes a film, or draws stills of it:              dotnet run --project tools/modeller -- film Prologue [stills]
// Draws the icons of faces and hair:                dotnet run --project tools/modeller -- icons
var content = Assets.FindContentFolder();
GameLayers.Name();
ComponentClass.Register(typeof(GameLayers).Assembly);
if (args is ["visit", var scene, var from, var to, .. var level])
{
    Assets.Open(content);
    Preview.Visit(scene, from, to, Path.Combine(content, $"../build/pictures/{scene}.png"), level is [var effects] ? effects : "MIDDLE");
    return 0;
}
if (args is ["picture", var map] && (Lands.All.ContainsKey(map) || Halls.All.ContainsKey(map)))
{
    MapPictures.Draw(content, map);
    return 0;
}
if (args is ["film", var film, .. var way])
{
    FilmMaker.Make(content, film, stills: way is ["stills"]);
    return 0;
}
if (args is ["icons"])
{
    HeadIcons.Draw(content);
    return 0;
}
if (args is ["show", ..])
{
    Assets.Open(content);
    Preview.Draw(args[1..], Path.Combine(content, "../build/pictures/models.png"));
    return 0;
}

var things = Catalog.All.ToArray();
var words = args is ["make", ..] ? args[1..] : [];
if (words.Length == 0 || !words.All(word => things.Any(thing => Catalog.Names(word, thing.Name))))
{
    Log.Error($"Say what to make, show, visit, picture or icons. These can be made: {string.Join(", ", things.Select(static thing => thing.Name))}");
    return 1;
}
foreach (var (name, make) in things.Where(thing => words.Any(word => Catalog.Names(word, thing.Name))))
{
    make(content);
    Log.Info(name);
}
return 0;
