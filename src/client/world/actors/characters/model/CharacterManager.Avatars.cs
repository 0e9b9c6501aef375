using System.Collections;
using Engine;

// The ready-made models of the classes, which crowds and bots copy.
public sealed partial class CharacterManager
{
    /// <summary>One of each class, kept on all maps: reading their models takes long.</summary>
    private readonly Dictionary<string, object?> m_PreloadedClasses = [];

    /// <summary>Fighters whom nobody plays come in the midst of a fight, and fully dressed.</summary>
    public void PreloadClasses()
    {
        foreach (var record in CharacterDataTable.instance.GetAll())
        {
            var name = CharacterPaths.AvatarName(record.PrefabFileName, variant: 1);
            if (m_PreloadedClasses.TryAdd(name, null))
                GameResourceManager.instance.LoadAsync<SceneObject>(CharacterPaths.Avatars + name, LOAD_PRIORITY.EFFECT, (_, loaded) => m_PreloadedClasses[name] = loaded);
        }
    }

    /// <summary>Afterwards the avatar is in <see cref="AvatarPrefabStock"/>, hidden, unless it has no template.</summary>
    public IEnumerator CO_StockAvatar(string avatarName)
    {
        if (AvatarPrefabStock.ContainsKey(avatarName))
            yield break;

        var delivered = false;
        GameResourceManager.instance.LoadAsync<SceneObject>(CharacterPaths.Avatars + avatarName, LOAD_PRIORITY.CHARACTER, (_, loaded) =>
        {
            delivered = true;
            if (loaded is SceneObject template && !AvatarPrefabStock.ContainsKey(avatarName))
                InitBasePrefab(template.Copy(), avatarName);
        });
        yield return Wait.Until(() => delivered);
    }

    private void InitBasePrefab(SceneObject basePrefab, string avatarName)
    {
        var meshes = basePrefab.FindPath(CharacterPartsGameObjectInformation.SkinnedMeshName);
        if (!meshes.Exists())
        {
            Debug.LogError($"the avatar '{avatarName}' has no child {CharacterPartsGameObjectInformation.SkinnedMeshName}");
            basePrefab.Destroy();
            return;
        }

        meshes.GetOrAddComponent<RimEffectPropertyAdapter>();
        basePrefab.SetParent(Owner);
        meshes.Active = basePrefab.Active = false;
        AvatarPrefabStock.Add(avatarName, basePrefab);
    }
}
