using Modeller;

// Makes the models and maps below content/ anew:   dotnet run --project tools/modeller
// Draws some of them into build/pictures/:          dotnet run --project tools/modeller -- show models/tarsk/House …
// Draws a map, seen from one place towards another: dotnet run --project tools/modeller -- visit Field_Tarsk_01 "0 4 -41" "0 2 -20"
var content = Assets.FindContentFolder();
GameLayers.Name();
ComponentClass.Register(typeof(GameLayers).Assembly);
if (args is ["visit", var scene, var from, var to])
{
    Assets.Open(content);
    Preview.Visit(scene, from, to, Path.Combine(content, $"../build/pictures/{scene}.png"));
    return;
}
if (args is ["show", ..])
{
    Assets.Open(content);
    Preview.Draw(args[1..], Path.Combine(content, "../build/pictures/models.png"));
    return;
}

foreach (var hero in Hero.All)
    Figure.Save(hero, Path.Combine(content, "models/heroes", $"{hero.Name}.glb"));
Figure.SaveMoves(Path.Combine(content, "models/heroes/Moves.glb"));
foreach (var look in (Look[])[Look.Tarsk, Look.Hollin])
{
    foreach (var (name, make) in Props.All)
    {
        var writer = new GlbWriter();
        writer.Add(name, make(look));
        writer.Save(Path.Combine(content, "models", look.Realm, $"{name}.glb"));
    }
}
foreach (var name in Maps.Names)
    Maps.Save(content, name);
