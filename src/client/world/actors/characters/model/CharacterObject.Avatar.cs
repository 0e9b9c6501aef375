using System.Collections;
using Engine;

// The avatar: one ready-made, simple model a class, for crowds and slow machines.
public sealed partial class CharacterObject
{
    /// <summary>Once an avatar, always an avatar.</summary>
    public bool IsAvatar { get; private set; }

    /// <summary>In a siege the two sides look different.</summary>
    public string GetAvatarName()
    {
        var variant = !SceneManager.instance.IsSiegeWarScene() ? 1
            : SiegeManager.instance.GetSiegePlayPartyType(GuildNumber) == SiegePlayParty.DEFENSE ? 3 : 2;
        return $"{CharacterData.PrefabFileName[0]}_Avatar_0{variant}";
    }

    /// <summary>A model that has its skeleton keeps its form.</summary>
    private void ChooseAvatarForm()
    {
        if (m_baseCreate)
            return;

        var scenes = SceneManager.instance;
        IsAvatar = Configuration.IsAvatarEnable || scenes.IsBattleFieldScene() || scenes.IsSiegeWarScene() || GameApp.instance.UseSimplifyCharacter;
    }

    private IEnumerator CO_AsyncCreateAvatarCharacterObject()
    {
        if (!m_baseCreate)
            yield return CO_CreateAvatarBase(GetAvatarName());

        // A class without an avatar template is better seen in its parts than not at all.
        if (!m_baseCreate)
        {
            IsAvatar = false;
            yield return CO_AsyncCreateCharacterObject();
            yield break;
        }

        if (!m_enabledParts)
            yield return CO_PrepareAnimation();
        MarkLoaded();
        yield return null;
        OnCharacterLoadEnd.DoEach(this);
    }

    private IEnumerator CO_CreateAvatarBase(string avatarName)
    {
        var stock = CharacterManager.instance.AvatarPrefabStock;
        if (!stock.ContainsKey(avatarName))
        {
            var delivered = false;
            GameResourceManager.instance.LoadAsync<SceneObject>(CharacterPaths.Avatars + avatarName, LOAD_PRIORITY.CHARACTER, (_, loaded) =>
            {
                delivered = true;
                if (loaded is SceneObject template && !stock.ContainsKey(avatarName))
                    InitBasePrefab(template.Copy(), avatarName);
            });
            yield return Wait.Until(() => delivered);
        }
        if (!stock.TryGetValue(avatarName, out var stocked))
            yield break;

        var model = stocked.Copy();
        model.Active = true;
        InitBaseObject(model);
        InitLods(LodLevels);
        yield return null;
    }

    private static void InitBasePrefab(SceneObject basePrefab, string avatarName)
    {
        var meshes = basePrefab.FindPath(CharacterPartsGameObjectInformation.SkinnedMeshName);
        if (!meshes.Exists())
        {
            Debug.LogError($"the avatar '{avatarName}' has no child {CharacterPartsGameObjectInformation.SkinnedMeshName}");
            basePrefab.Destroy();
            return;
        }

        meshes.GetOrAddComponent<RimEffectPropertyAdapter>();
        basePrefab.SetParent(CharacterManager.instance.Owner);
        meshes.Active = basePrefab.Active = false;
        CharacterManager.instance.AvatarPrefabStock.Add(avatarName, basePrefab);
    }

    private void InitBaseObject(SceneObject goModel)
    {
        SetModel(goModel);
        Frame.SkinnedMeshGameObject.Destroy();
        Frame.SkinnedMeshGameObject = goModel.FindPath(CharacterPartsGameObjectInformation.SkinnedMeshName)!;
        HitEffectAdapter = Frame.SkinnedMeshGameObject.Get<RimEffectPropertyAdapter>();
        FinishBase();
    }

    /// <summary>The finer mesh serves the two near levels, the coarser one the far level.</summary>
    private void InitLods(LodLevel[] lods)
    {
        foreach (var visual in Frame.SkinnedMeshGameObject.GetAllBelow<Visual>(inactiveToo: true))
        {
            foreach (var (index, level) in lods.Index())
            {
                if (visual.Owner.Name.EndsWith(index < CulledLevel ? "_LOD1" : "_LOD2", StringComparison.Ordinal))
                    level.Visuals = [visual];
            }
        }
    }
}
