/*
 * Joins a rig, a mesh and named moves into one monster, and gathers the lists of all kinds; body
 * and moves are built only on saving.
 */
namespace Modeller;

/// <summary>A monster's file: one mesh, and the movements that its state machine names.</summary>
public sealed record Monster(string Name, Rig Rig, float Size, Func<Shape> Body, Func<(string, Move)[]> Moves)
{
    public static IEnumerable<Monster> All => [.. Creatures.All, .. Fortifications.All, .. People.Monsters];

    public static Shape Eye(Vector3 place, float radius, Color color) => Shape.Egg(place, new(radius), color, Bones.Head, 0).Glow();

    /// <summary>
    /// Skills are named by their order, counted from one: the first is Skill01.
    /// </summary>
    public static IEnumerable<(string, Move)> Actions(Move attack, Move[] skills) =>
        [("Attack", attack), .. skills.Select(static (skill, slot) => ($"Skill{slot + 1:00}", skill))];

    public void Save(string path) => Rig.Save(path, [("SkinnedMesh", Body())], Moves(), Size, crease: 30);
}
