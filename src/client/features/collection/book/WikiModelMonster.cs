/*
 * Gets a practice monster from the monster manager, wraps it as a preview model and returns it to
 * the manager for destruction.
 */
using Engine;

/// <summary>The monster on which the encyclopaedia's figure tries its skills.</summary>
public sealed class WikiModelMonster : WikiModel
{
    private const int PracticeMonster = 6010121;

    private WikiModelMonster(MonsterObject monster) : base(monster) => MonsterObject = monster;

    public MonsterObject MonsterObject { get; }

    /// <summary>
    /// Null when the manager yields no existing monster, so the constructor only ever receives one
    /// that exists.
    /// </summary>
    public static WikiModelMonster? Create() =>
        MonsterManager.instance.CreateSkillPreviewMonster(PracticeMonster, null) is var monster && monster.Exists() ? new(monster) : null;

    public override void DestroyModel()
    {
        // A monster that is already gone is not destroyed twice.
        if (Exists)
            MonsterManager.instance.DestroyMonster(MonsterObject, 0);
    }
}
