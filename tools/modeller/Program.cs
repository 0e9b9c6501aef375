using Modeller;

// Makes the models and maps below content/ anew:   dotnet run --project tools/modeller
// Draws some of them into build/pictures/:          dotnet run --project tools/modeller -- show models/tarsk/House …
// Draws a map, seen from one place towards another: dotnet run --project tools/modeller -- visit Tarsk "0 4 -41" "0 2 -20"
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

foreach (var (realm, look, dress) in ((string, Look, Dress)[])[("tarsk", Look.Tarsk, Dress.Tarsk), ("hollin", Look.Hollin, Dress.Hollin)])
{
    var folder = Path.Combine(content, "models", realm);
    Figure.Save(dress, Path.Combine(folder, "Hero.glb"));
    foreach (var (name, make) in Props.All)
    {
        var writer = new GlbWriter();
        writer.Add(name, make(look));
        writer.Save(Path.Combine(folder, $"{name}.glb"));
    }
}
foreach (var name in Maps.Names)
    Maps.Save(content, name);
