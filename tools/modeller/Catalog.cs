/*
 * Lists what can be made as pairs of a path and an action, and lets a word pick among them.
 * Building the list makes no models: shapes are worked out when an action is called with the
 * content folder. Model entries pass through a helper that turns that folder into the path of a
 * .glb file, while layers, plants, tables and maps get the folder itself. Faces and hairs are
 * named by their position from 1, so a new one put in the middle renames those after it. Words
 * match whole steps of a path: "pets" finds "models/pets/" and what is below, "pet" does not.
 */
namespace Modeller;

/// <summary>All that the modeller makes, by its path below the content folder.</summary>
public static class Catalog
{
    /// <returns>Each with the method that writes it, given the content folder.</returns>
    public static IEnumerable<(string Name, Action<string> Make)> All =>
    [
        Model("heroes/Moves", static path => Figure.Rig.Save(path, [], Moves.OfHeroes())),
        Model("heroes/Wing_01", Wings.Save),
        Model("heroes/Wing_Night", Wings.SaveNight),
        Model("heroes/Wing_Dyed", Wings.SaveDyed),
        .. Faces.Women.Select(static (face, i) => Model($"heroes/faces/Woman_{i + 1}", path => Figure.SaveOnHead("Face", face.ToShape(), path))),
        .. Faces.Men.Select(static (face, i) => Model($"heroes/faces/Man_{i + 1}", path => Figure.SaveOnHead("Face", face.ToShape(), path))),
        Model("heroes/faces/Mask_Fox", static path => Figure.SaveOnHead("Face", Masks.Fox(), path)),
        .. Hairs.Women.Select(static (make, i) => Model($"heroes/hairs/Woman_{i + 1}", path => Figure.SaveOnHead("Hair", make().Dyed(Dye.Hair), path))),
        .. Hairs.Men.Select(static (make, i) => Model($"heroes/hairs/Man_{i + 1}", path => Figure.SaveOnHead("Hair", make().Dyed(Dye.Hair), path))),
        .. Hero.All.Select(static hero => Model($"heroes/{hero.Name}", path => Figure.Save(hero, path))),
        .. Speakers.All.Select(static npc => Model($"npcs/{npc.Name}", path => Figure.Rig.Save(path, [("SkinnedMesh", npc.Make())], [], crease: 80))),
        .. FieldObjects.All.Select(static thing => Model($"objects/{thing.Name}", thing.Save)),
        .. Monster.All.Select(static monster => Model($"monsters/{monster.Name}", monster.Save)),
        .. Creatures.Pets.Select(static pet => Model($"pets/{pet.Name}", pet.Save)),
        .. ((Look[])[Look.Tarsk, Look.Hollin]).SelectMany(static look => Props.All.Select(prop => Model($"{look.Realm}/{prop.Key}", path => SaveProp(prop.Key, prop.Value(look), look, path)))),
        .. Props.Landmarks.Select(static prop => Model($"landmarks/{prop.Name}", path => SaveProp(prop.Name, prop.Make(prop.Look), prop.Look, path))),
        (GroundLayers.Path, GroundLayers.Save),
        (PlantSort.Path, PlantSort.Save),
        .. ColorTable.All.Select(static table => (table.Path, (Action<string>)table.Save)),
        .. Lands.All.Keys.Select(static name => ($"maps/{name}", (Action<string>)(content => Maps.Save(content, name)))),
        .. Halls.All.Keys.Select(static name => ($"maps/{name}", (Action<string>)(content => Maps.SaveHall(content, name)))),
    ];

    /// <summary>Whether a word names a thing: by its path, a folder above it, or its own name.</summary>
    public static bool Names(string word, string thing) => $"/{thing}/".Contains($"/{word.Trim('/')}/", StringComparison.Ordinal);

    /// <summary>
    /// Wraps a method that wants a file path into one that wants the content folder. The name
    /// "heroes/Moves" is listed as "models/heroes/Moves" and saved to models/heroes/Moves.glb below
    /// that folder.
    /// </summary>
    private static (string, Action<string>) Model(string name, Action<string> save) =>
        ($"models/{name}", content => save(Path.Combine(content, "models", $"{name}.glb")));

    /// <summary>
    /// The look gives the glow of the whole file, and the name both labels the shape and singles
    /// out the banner, whose cloth is baked from the same path once the file has been saved.
    /// </summary>
    private static void SaveProp(string name, Shape shape, Look look, string path)
    {
        var writer = new GlbWriter { Emission = look.Radiance };
        writer.Add(name, shape);
        writer.Save(path);
        if (name == nameof(Props.Banner))
            WavingCloth.Bake(path);
    }
}
