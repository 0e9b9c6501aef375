using Brask.DataTypes;
using Engine;

/// <summary>
/// What ships with the client for its prologue alone: copies of the game's assets and tables, which the publisher makes. It
/// is there only while the prologue is played; the game itself downloads its own.
/// </summary>
public static class PrologueContent
{
    /// <summary>Below the content folder.</summary>
    public const string Folder = "PrePlay";

    /// <summary>The bundle of all but the tables, of which each language has a bundle named after it.</summary>
    public const string AssetBundle = "Assets";

    private static readonly List<Bundle> Opened = [];

    /// <summary>The tables that are read as text.</summary>
    public static Type[] TextTables { get; } =
    [
        typeof(CameraSettingData), typeof(ClientConfigData), typeof(CharacterDataRecord), typeof(StatusData), typeof(TargetorData),
        typeof(Skill), typeof(SkillPassive), typeof(SkillPassiveLevelData), typeof(SkillDamageCountData), typeof(EffectData),
        typeof(RealmData), typeof(CommonConfigData), typeof(BossConfigData), typeof(MovieSceneEventData), typeof(MovieSceneData),
        typeof(EventSayData), typeof(SprintData), typeof(EffectExpressionData), typeof(EffectAttachData), typeof(AutoBattleData),
    ];

    /// <summary>The tables that are assets.</summary>
    public static Type[] BlockTables { get; } =
    [
        typeof(CharacterStatusDataBlock), typeof(SkillLevelDataBlock), typeof(TriggerTable), typeof(FunctionTriggerTable),
        typeof(EffectTriggerTable), typeof(SoundTriggerTable), typeof(ItemDataBlock), typeof(MonsterDataRecordBlock),
        typeof(SpriteDataBlock), typeof(TextDataBlock), typeof(RuntimeAudioContainer),
    ];

    /// <summary>False when the client has shipped without it; the reason is logged.</summary>
    public static bool Open()
    {
        Close();
        Assets.BundleFolder = AssetInBundleInfo.PATCH_RESOURCE_PATH_PREFIX;
        foreach (var name in (ReadOnlySpan<string>)[AssetBundle, $"{GameApp.ActiveLanguage}"])
        {
            if (Bundle.Open(Path.Combine(Assets.Content.Folder ?? "", Folder, name)) is not { } bundle)
            {
                Close();
                return false;
            }
            Opened.Add(bundle);
        }
        return true;
    }

    /// <summary>Takes all along that was loaded from it.</summary>
    public static void Close()
    {
        foreach (var bundle in Opened)
            bundle.Close(withObjects: true);
        Opened.Clear();
    }
}
