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
        return CharacterPaths.AvatarName(CharacterData.PrefabFileName, variant);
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
        yield return CharacterManager.instance.CO_StockAvatar(avatarName);
        if (!CharacterManager.instance.AvatarPrefabStock.TryGetValue(avatarName, out var stocked))
            yield break;

        var model = stocked.Copy();
        model.Active = true;
        InitBaseObject(model);
        UseAvatarLods(Frame.SkinnedMeshGameObject);
        yield return null;
    }

    private void InitBaseObject(SceneObject goModel)
    {
        SetModel(goModel);
        Frame.SkinnedMeshGameObject.Destroy();
        Frame.SkinnedMeshGameObject = goModel.FindPath(CharacterPartsGameObjectInformation.SkinnedMeshName)!;
        HitEffectAdapter = Frame.SkinnedMeshGameObject.Get<RimEffectPropertyAdapter>();
        FinishBase();
    }
}
