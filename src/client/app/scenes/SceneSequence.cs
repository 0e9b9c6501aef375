using SceneType = SceneData.SceneType;

/// <summary>The scenes that the player has been in, the current one on top. It knows where he goes back to.</summary>
public sealed class SceneSequence
{
    private static readonly Predicate<SceneData> EmptyPredicate = static _ => true;
    private static readonly SceneType[] Fields = [SceneType.Field, SceneType.Field_War, SceneType.Town];
    private static readonly SceneType[] FieldsAndLobby = [.. Fields, SceneType.Lobby];

    private readonly Stack<SceneData> m_prevScenes = [];

    /// <summary>The map that a character of the selected realm begins on.</summary>
    public static int FirstMapOfRealm => CommonConfigDataTable.instance.GetItemFromPool(
        SceneDataTable.SelectedRealm == E_REALM.TARSK ? "FirstMapTarsk" : "FirstMapHollin")?.IntValue ?? 0;

    public void AddPrevScene(SceneData sceneData) => m_prevScenes.Push(sceneData);

    public void AddPrevScene(int prevSceneID)
    {
        if (SceneDataTable.instance.Get(prevSceneID) is { } scene)
            AddPrevScene(scene);
    }

    public void ClearPrev() => m_prevScenes.Clear();

    /// <summary>The newest scene that fits; null when none does.</summary>
    public SceneData? GetLastScene(Predicate<SceneData>? predicate)
    {
        predicate ??= EmptyPredicate;
        foreach (var scene in m_prevScenes)
        {
            if (predicate(scene))
                return scene;
        }
        return null;
    }

    /// <summary>The newest scene of these types that the selected realm may enter, else the first map of the realm.</summary>
    public SceneData? GetLastScene(SceneType[] sceneTypes)
    {
        var realm = SceneDataTable.SelectedRealm;
        return GetLastScene(scene => sceneTypes.Contains(scene.Type) && scene.IsOpenFor(realm))
            ?? (FirstMapOfRealm is > 0 and var first ? SceneDataTable.instance.Get(first) : null);
    }

    public SceneData? GetLastField() => GetLastScene(Fields);

    public SceneData? GetLastFieldOrLobby() => GetLastScene(FieldsAndLobby);
}
