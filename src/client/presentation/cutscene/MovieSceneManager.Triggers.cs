using Engine;

// Cut-scenes that start by themselves.
public sealed partial class MovieSceneManager
{
    public void OnSceneJoinComplete()
    {
        ForgetPreview();
        StartPlayFieldIntro((uint)(SceneManager.instance.CurrentScene?.SceneID ?? 0));
    }

    /// <summary>Shows the field to a player who has just entered it; the first time for his account, with its intro.</summary>
    public void StartPlayFieldIntro(uint fieldIndex)
    {
        m_screenFader.SetFadeToClear(FadeInSeconds, 1);
        if (IsMovieSceneMode)
            return;

        PlaceCameraBehindPlayer();
        var (account, map) = (UserDataStorage.AccountLocalInfo, (int)fieldIndex);
        if (account.GetMovieScenePlay(map) || SceneDataTable.instance.Get(map) is not { } scene || SceneManager.instance.GetSceneType(scene) == SceneData.SceneType.Dungeon)
            return;

        if (PlayTriggered(fieldIndex, 0))
            account.SetMovieScenePlay(map);
    }

    /// <summary>Who is thrown out of a boss's zone and comes back does not see its entrance in the middle of the fight.</summary>
    public void OnMapObjectShowUp(MapObjectData mapObjectData)
    {
        var id = MapObjectManager.FieldObjectIndexOf(mapObjectData);
        if (MonsterManager.instance.GetMonsterByFieldObjectID(id) is var monster && monster.Exists() && monster.LivingData.Health.Value < monster.LivingData.MaxHealth.Value)
            return;

        PlayTriggered((uint)(SceneManager.instance.CurrentScene?.SceneID ?? 0), id);
    }

    private static void PlaceCameraBehindPlayer()
    {
        try
        {
            if (Rig.Exists())
                Rig.InitCamera();
        }
        catch (Exception exception)
        {
            CrashReporter.instance.LogException(exception);
        }
    }

    private bool PlayTriggered(uint fieldIndex, uint objectID) =>
        MovieSceneTriggerDataTable.instance.GetItem(fieldIndex, objectID) is { } trigger
        && Table.GetMovieSceneFromPool(trigger.MovieSceneIndex) is { } record
        && PlayMoveScene(record.GroupIndex, PlayMode.StopAndPlay);
}
