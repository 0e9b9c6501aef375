using System.Collections;
using Engine;

// The ready-made models of the classes, which crowds and bots copy.
public sealed partial class CharacterManager
{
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
