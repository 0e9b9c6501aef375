/*
 * Builds the scene models of monsters and bots, either from one pooled monster prefab or by
 * dressing a character template with parts. The two general entry points choose the way from the
 * monster record or the bot's appearance type. The character way runs through Assemble, which uses
 * a CharacterObject only while it puts the parts on. A model that can't be made is null, and the
 * helpers that finish a model let null through to the caller.
 */
using Engine;

/// <summary>What an actor's model is made of, and the builders of the models of monsters and bots.</summary>
public sealed class LivingObjectAppearance
{
    private const string MonsterFolder = "Mob/Prefab/";

    /// <summary>Made on first use: monsters have none.</summary>
    public LivingObjectAppearanceData_Character CharacterData
    {
        // Even a read that only looks creates the data and its part arrays, which then stay with
        // this object.
        get => field ??= new();
        set;
    }

    /// <summary>Missing when its template or rows are.</summary>
    public static SceneObject? CreateBaseGameObject(MonsterDataRecordBlock.Handle monsterDataRecord) =>
        monsterDataRecord.LooksLikeHero
            ? CreateBaseGameObject_Character(monsterDataRecord)
            : CreateBaseGameObject_Monster(monsterDataRecord.PrefabFileName);

    /// <summary>
    /// An appearance type without a builder throws, while a missing template only gives null.
    /// </summary>
    public static SceneObject? CreateBaseGameObject(BotData botData) => botData.AppearanceType switch
    {
        BotData.AppearanceTypes.Monster => CreateBaseGameObject_Monster(botData.AppearanceMonsterPrefab),
        BotData.AppearanceTypes.Character => CreateBaseGameObject_Character(botData),
        var type => throw new NotSupportedException($"not implemented type : {type}"),
    };

    public static SceneObject? CreateBaseGameObject_Monster(string monsterPrefabFileName) =>
        OnMonsterLayer(GameResourceManager.instance.LoadFromPoolClonedInstance<SceneObject>(MonsterFolder + monsterPrefabFileName, GameResourceManager.PoolTypes.Monster)?.Instance);

    /// <summary>
    /// The look's row names the character template; the monster's own prefab name serves only as
    /// the name of the model.
    /// </summary>
    public static SceneObject? CreateBaseGameObject_Character(MonsterDataRecordBlock.Handle monsterDataRecord) =>
        UserAppearanceMonsterDataTable.instance.TryGetValue(monsterDataRecord.UserAppearanceMonsterIndex, out var looks)
            ? OnMonsterLayer(WithoutOwnRim(Assemble(looks.CharacterIndex, monsterDataRecord.PrefabFileName, names => names.Fill_DefaultItems(looks))))
            : null;

    /// <summary>
    /// Unlike a monster with a hero's looks, the bot keeps its template's layer and its rim
    /// adapters.
    /// </summary>
    public static SceneObject? CreateBaseGameObject_Character(BotData botData) =>
        Assemble(botData.AppearanceCharacterIndex, botData.Name, names => names.Fill_DefaultItems(botData));

    /// <summary>A character component dresses the model and then leaves it to the caller's own actor.</summary>
    private static SceneObject? Assemble(int characterIndex, string name, Action<CharacterPartsPrefabNameInfo> fillNames)
    {
        if (CharacterDataTable.instance.GetItemFromPool(characterIndex) is not { } record)
            return null;
        var template = GameResourceManager.instance.LoadFromPool<SceneObject>(CharacterPaths.Characters + record.PrefabFileName, GameResourceManager.PoolTypes.Character);
        if (!template.Exists())
            return null;

        // The pool hands out the template itself, so the name, the component and the parts go on a
        // copy.
        var model = template.Copy();
        model.Name = name;
        var assembler = model.Add<CharacterObject>();
        var looks = assembler.Appearance.CharacterData;
        looks.BasePrefabPath = CharacterPaths.OfClass(record);
        looks.PartGameObjectInfo = new(assembler);
        // The folder and the part names must be set before the calls below build the base and the
        // parts.
        fillNames(looks.PartNameInfo);
        assembler.CreateCharacterBase(CharacterTypes.UserBotNormal);
        assembler.UpdateCharacterParts(useHighQualityModel: false, isCreate: true);
        // Removed at once, so that the caller never receives a model that still carries this
        // temporary actor.
        assembler.DestroyNow();
        return model;
    }

    /// <summary>A monster's model has one adapter for its rim and its dissolving, and the nearest to a visual wins.</summary>
    private static SceneObject? WithoutOwnRim(SceneObject? model)
    {
        // Inactive objects are searched too, or a part switched on later would bring its own
        // adapter back.
        foreach (var rim in model.Exists() ? model.GetAllBelow<RimEffectPropertyAdapter>(inactiveToo: true) : [])
            rim.DestroyNow();
        return model;
    }

    private static SceneObject? OnMonsterLayer(SceneObject? model)
    {
        if (model.Exists())
            model.Layer = Layers.IndexOf("Monster");
        return model;
    }
}
