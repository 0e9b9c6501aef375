/*
 * Fills the game's shared table instances with the prologue's own data and empties them again.
 * InitTable runs first and moves the player's screens out of sight before it loads. Clear runs
 * from CoClose once the transition scene has replaced the map, and before PrologueContent.Close
 * takes the bundles away. Both work on the same singletons that the game uses, so what is left in
 * them would be seen by the game.
 */
using Brask.DataTypes;
using Engine;

// The tables of the prologue. They take the place of the game's and are gone when those load.
public sealed partial class GameAppPrePlay
{
    /// <summary>Loads the tables that ship with the client, and what needs them.</summary>
    public void InitTable()
    {
        // Moves the layer up to HiddenHeight. Until OnClickGameStart puts it back to 0,
        // IsUserLayerHidden holds and GameEnding returns at once.
        HideUserLayer(true);
        ClientConfigMobileModelTable.instance.LoadPool();
        CameraSettingDataTable.instance.LoadPoolCSV();
        ClientConfigDataTable.instance.LoadPoolCSV();
        CharacterDataTable.instance.LoadPoolCSV();
        CharacterStatusDataTable.instance.LoadPoolCSV();
        StatusDataTable.instance.LoadPoolCSV();
        TargetorDataTable.instance.LoadPoolCSV();
        SkillDataTable.instance.LoadPoolCSV();
        ItemDataTable.instance.LoadPoolCSV();
        EffectDataTable.instance.LoadPoolCSV();
        MonsterDataTable.instance.LoadPoolCSV();
        RealmDataTable.instance.LoadPoolCSV();
        CommonConfigDataTable.instance.LoadPoolCSV();
        BossConfigDataTable.instance.LoadPoolCSV();
        MovieSceneDataTable.instance.LoadPoolCSV();
        EventSayDataTable.instance.LoadPoolCSV();
        SprintDataTable.instance.LoadPoolCSV();
        EffectExpressionDataTable.instance.LoadPoolCSV();
        AutoBattleDataTable.instance.LoadPoolCSV();

        Configuration.Init();
        // The group sits on the prologue's own object, which outlives scene loads and goes when
        // CoClose destroys its root.
        SoundManager.instance.SetUIAudioSourceGroup(Owner.Get<AudioSourceGroup>());
        EffectManager.instance.InitPool();
    }

    /// <summary>
    /// An exception from here is caught and logged by CoClose, which still destroys the prologue
    /// and closes its content.
    /// </summary>
    private static void Clear()
    {
        CameraSettingDataTable.instance.ClearList();
        ClientConfigDataTable.instance.ClearList();
        CharacterDataTable.instance.ClearList();
        CharacterStatusDataTable.instance.ClearList();
        StatusDataTable.instance.ClearList();
        TargetorDataTable.instance.ClearList();
        SkillDataTable.instance.ClearList();
        ItemDataTable.instance.ClearList();
        EffectDataTable.instance.ClearList();
        MonsterDataTable.instance.ClearList();
        RealmDataTable.instance.ClearList();
        CommonConfigDataTable.instance.ClearList();
        BossConfigDataTable.instance.ClearList();
        MovieSceneDataTable.instance.ClearList();
        EventSayDataTable.instance.ClearList();
        SprintDataTable.instance.ClearList();
        EffectExpressionDataTable.instance.ClearList();
        AutoBattleDataTable.instance.ClearList();

        SoundManager.ClearAudioContainer();
        GameResourceManager.instance.ClearSpriteNamePool();
        GameResourceManager.instance.ClearSpritePool();
        ActorManager.instance.Clear();

        // Whatever the game had loaded before is no longer whole.
        TableHelper.IsLoadedSuccessfully = false;
    }
}
