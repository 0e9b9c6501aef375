/*
 * Decides whether an effect may be seen at the player's effect quality. CreateEffectAsync asks
 * IsShown unless the request ignores the configuration; IsShown finds the effect's table row and
 * passes its level to IsEffectLevelPass, which sorts the actor into a kind and compares the level
 * with one cell of the matrix. An effect without a table row is not shown.
 */
using Engine;

public sealed partial class EffectManager
{
    /// <summary>
    /// The least important level that is still shown. Three rows for each effect quality, from the highest down: for the
    /// player, other players and monsters.
    /// </summary>
    private static readonly EffectDisplayLevels?[] m_DisplayOptionMatrix =
    [
        EffectDisplayLevels.Low, EffectDisplayLevels.Medium, EffectDisplayLevels.Medium,
        EffectDisplayLevels.Medium, EffectDisplayLevels.High, EffectDisplayLevels.High,
        EffectDisplayLevels.High, EffectDisplayLevels.VeryHigh, EffectDisplayLevels.VeryHigh,
        EffectDisplayLevels.VeryHigh, null, EffectDisplayLevels.VeryHigh,
    ];

    /// <summary>Whether the player's effect quality lets an effect of this actor be seen.</summary>
    public bool IsEffectLevelPass(LivingObject? owner, EffectDisplayLevels level, int effectDataConfigLevel)
    {
        var previewPet = UIPage_Pet.FieldPreviewPetObject;
        // The preview pet passes at any quality. Without an owner the effect passes while no
        // preview pet exists; otherwise it is judged as the player's own.
        if (owner.Exists() ? owner == previewPet : !previewPet.Exists())
            return true;

        var kind = LivingObjectDisplayFlags.Player;
        // An actor whose target is the local player keeps the Player kind, whatever it is itself.
        if (owner.Exists() && !IsLocalPlayer(owner.TargetObject))
        {
            if (IsPreview(owner))
                return true;
            kind = KindOf(owner);
        }
        // None means that the request names no level, so the table's value is taken, forced into
        // the range from Low to VeryHigh.
        if (level == EffectDisplayLevels.None)
            level = (EffectDisplayLevels)Math.Clamp(effectDataConfigLevel, (int)EffectDisplayLevels.Low, (int)EffectDisplayLevels.VeryHigh);
        // The offset picks the row and the kind the column. Comparing with null gives false, so
        // the null cell hides effects of every level.
        return level >= m_DisplayOptionMatrix[(int)QualityOffset + (int)kind];
    }

    private static DisplayLevelOffsetFlags QualityOffset => Configuration.EffectLevel switch
    {
        Configuration.BasicOption.VERYHIGH => DisplayLevelOffsetFlags.VeryHigh,
        Configuration.BasicOption.HIGH => DisplayLevelOffsetFlags.High,
        Configuration.BasicOption.MIDDLE => DisplayLevelOffsetFlags.Midium,
        _ => DisplayLevelOffsetFlags.Low,
    };

    private static CharacterObject? LocalPlayer => CharacterManager.instance is var characters && characters.Exists() ? characters.Player : null;

    private bool IsShown(in EffectCreateParam param) =>
        EffectDataTable.instance.GetByName(param.EffectName) is { } row && IsEffectLevelPass(param.Owner, param.EffectDisplayLevel, row.ConfigLevel);

    private static bool IsLocalPlayer(LivingObject? actor) => actor.Exists() && actor == LocalPlayer;

    private static bool IsPreview(LivingObject actor) => actor is CharacterObject
    {
        CharacterType: CharacterTypes.Preview or CharacterTypes.SkillPreview or CharacterTypes.SkillAnimationView or CharacterTypes.FieldPreview,
    };

    /// <summary>
    /// A pet counts as Player whoever owns it, and types not listed here count as Monster.
    /// </summary>
    private static LivingObjectDisplayFlags KindOf(LivingObject actor) => actor.LivingObjectType switch
    {
        LivingObjectTypes.Character or LivingObjectTypes.ControllableObject =>
            actor.IsPlayer() ? LivingObjectDisplayFlags.Player : LivingObjectDisplayFlags.NetPlayer,
        LivingObjectTypes.Pet => LivingObjectDisplayFlags.Player,
        _ => LivingObjectDisplayFlags.Monster,
    };
}
