/*
 * Builds the second body in two rounds, first the body and then the weapon. Each round mounts a
 * skeleton if there is none yet, plans the meshes, loads them and swaps them in through
 * ReplacePart. CO_BuildTransformModel does this over several frames and sets
 * m_CreatedAwakenTransformObj at its end, while CreateAwakenTransformObject does it in one call
 * and leaves the flag alone. Both set the folder first, because all names are appended to it.
 * DestroyAwakenTransformObject clears the records, so that a later build starts afresh.
 */
using System.Collections;
using Engine;
using SoulSlot = E_CHARACTER_SOUL_ITEM_SLOT;

// The second body of an awakened character, built ahead of time from its two soul items and kept hidden.
public sealed partial class CharacterObject
{
    /// <summary>The body comes first: the weapon hangs in it.</summary>
    private static readonly SoulSlot[] SoulBuildOrder = [SoulSlot.TOP, SoulSlot.WEAPON];

    /// <summary>
    /// Only a build begun by AsyncCreateAwakenTransformObject is kept here. One that a caller runs
    /// from the enumerator himself is neither seen by the check for a running build nor stopped by
    /// DestroyAwakenTransformObject.
    /// </summary>
    private Routine? m_AwakenTransformObjectCorutine;

    /// <summary>A stepwise build has ended, with whatever it could find.</summary>
    public bool m_CreatedAwakenTransformObj { get; private set; }

    public bool HasTransformModel => Frame.AwakenTransformBaseObject.Exists();

    public bool CanAwakenTransform() =>
        Worn.GetEquippedSoulItem(SoulSlot.WEAPON) is not null && Worn.GetEquippedSoulItem(SoulSlot.TOP) is not null && CharacterData.Record is { IsTransform: true };

    public void SetAwakenTransformPrefabPath()
    {
        if (CharacterData.Record is { } record)
            Looks.AwakenTransformBasePrefabPath = $"{CharacterPaths.Transformations}{record.PrefabTransformFileName}/";
    }

    /// <summary>
    /// A call during a running build is dropped, together with the quality it asks for.
    /// </summary>
    public void AsyncCreateAwakenTransformObject(bool useHighQualityModel)
    {
        if (m_AwakenTransformObjectCorutine is not { IsRunning: true })
            m_AwakenTransformObjectCorutine = StartRoutine(CO_AsyncCreateAwakenTransformObject(useHighQualityModel));
    }

    /// <summary>
    /// The name is asked for when a slot's turn comes, so the weapon's is read only after the body
    /// has been loaded.
    /// </summary>
    public IEnumerator CO_AsyncCreateAwakenTransformObject(bool useHighQualityModel) => CO_BuildTransformModel(GetSoulPartName, useHighQualityModel);

    /// <param name="refIndex">Which of the class's sample models is shown.</param>
    public IEnumerator CO_AsyncCreateAwakenTransformObject_Preview(bool useHighQualityModel, int refIndex) => CO_BuildTransformModel(
        slot => CharacterData.Record?.RefTransformPrefabNameMultiDic[slot].ElementAtOrDefault(refIndex) ?? "", useHighQualityModel);

    /// <summary>For previews that only show the body: it does not make the model ready to transform into.</summary>
    public void CreateAwakenTransformObject(bool useHighQualityModel)
    {
        if (!CanAwakenTransform())
            return;

        SetAwakenTransformPrefabPath();
        foreach (var slot in SoulBuildOrder)
        {
            // Leaves the whole build and not just this slot: without a body there is nothing for
            // the weapon to hang in.
            if (GetSoulPartName(slot) is var name && name == "")
                return;
            // A skeleton that is already there is kept, whatever the name;
            // DestroyAwakenTransformObject has to run before another is mounted.
            if (!HasTransformBase(slot) && !MountTransformBase(slot, CharacterManager.instance.GetParts(TransformBasePath(name), Owner)))
                return;
            // Null means that these meshes are on already, so the next slot still gets its turn.
            if (PlanTransformPart(slot, name, useHighQualityModel) is not { } part)
                continue;

            LoadPartObjects(part, TransformMeshes(slot));
            ReplaceTransformPart(slot, part);
        }
    }

    /// <summary>
    /// Every level gets all the visuals below the body, the weapon's included, so the second body
    /// looks the same at each level. It has to run after the last part is on, as later visuals
    /// would be missing from the lists.
    /// </summary>
    public void SetLodsFromAwakenTransform()
    {
        var body = Frame.AwakenTransformBaseObject;
        if (!body.Exists() || body.Get<LodGroup>() is var lods && !lods.Exists())
            return;

        foreach (var level in lods.Levels)
            level.Visuals = [.. body.GetAllBelow<ModelVisual>(inactiveToo: true)];
    }

    public void ConnectAwakenTransformEffectHelperGroup()
    {
        // Does nothing once a group is connected, so it can be called after each step of the
        // build.
        if (m_AwakenTransformEffectHelperGroup.Exists() || Frame.AwakenTransformBaseObject is var body && !body.Exists())
            return;

        m_AwakenTransformEffectHelperGroup = body.Get<EffectHelperGroup>();
        if (m_AwakenTransformEffectHelperGroup.Exists())
            m_AwakenTransformEffectHelperGroup.UpdateEffectHelperGroup();
    }

    /// <summary>Its parts go with it and not back to the pool.</summary>
    public void DestroyAwakenTransformObject()
    {
        // Comes first, as a build still running would go on to mount parts on a body that is gone.
        StopRoutine(m_AwakenTransformObjectCorutine);
        // Has to precede the reset of SoulEquipPartsInfo below, which is what tells these objects
        // from those of the first body.
        m_partsList.RemoveAll(item => Looks.SoulEquipPartsInfo.Any(part => part.PartsLodObjects.Contains(item)));
        if (Frame.AwakenTransformBaseObject is var body && body.Exists())
        {
            // Off its parent, the body is no longer found by a search below the owner. The weapon
            // hangs in it and goes along.
            body.SetParent(null);
            body.Destroy();
        }
        Frame.AwakenTransformBaseObject = Frame.AwakenTransformWeaponBaseObject = null;
        m_AwakenTransformEffectHelperGroup = null;
        // With the old records left in place, PlanTransformPart would take the same names for
        // unchanged, and a new body would stay without meshes.
        Looks.SoulEquipPartsInfo = LivingObjectAppearanceData_Character.EmptyParts((int)SoulSlot.MAX);
    }

    private IEnumerator CO_BuildTransformModel(Func<SoulSlot, string> nameOf, bool highQuality)
    {
        SetAwakenTransformPrefabPath();
        foreach (var slot in SoulBuildOrder)
        {
            // Breaks instead of returning, so that the flag below is set even for a build that
            // found nothing; the start and the end of a transformation both wait for it.
            if (nameOf(slot) is var name && name == "")
                break;
            if (!HasTransformBase(slot))
            {
                var request = new PartRequest(TransformBasePath(name), Owner, active: false);
                yield return request;
                if (!MountTransformBase(slot, request.Part))
                    break;
            }
            if (PlanTransformPart(slot, name, highQuality) is not { } part)
                continue;

            yield return CO_LoadPartObjects(part, TransformMeshes(slot), active: true);
            ReplaceTransformPart(slot, part);
        }
        SetLodsFromAwakenTransform();
        ConnectAwakenTransformEffectHelperGroup();
        m_CreatedAwakenTransformObj = true;

        // Another player's usual body may have been ready first.
        if (m_enabledParts && IsTransforming)
            OnCharacterLoadCompleted(this);
    }

    private string GetSoulPartName(SoulSlot slot) => Worn.GetEquippedSoulItem(slot)?.itemData.PrefabName ?? "";

    private string TransformBasePath(string name) => Looks.AwakenTransformBasePrefabPath + name + CharacterPaths.BaseSuffix;

    /// <summary>
    /// Must agree with TransformMeshes and MountTransformBase: TOP means the body, and any other
    /// slot the weapon.
    /// </summary>
    private bool HasTransformBase(SoulSlot slot) => (slot == SoulSlot.TOP ? Frame.AwakenTransformBaseObject : Frame.AwakenTransformWeaponBaseObject).Exists();

    private SceneObject? TransformMeshes(SoulSlot slot) =>
        slot == SoulSlot.TOP ? Frame.AwakenTransformSkinnedMeshObject : Frame.AwakenTransformWeaponSkinnedMeshObject;

    private bool MountTransformBase(SoulSlot slot, SceneObject? item)
    {
        if (!item.Exists())
            return false;

        var meshes = item.FindBelow(CharacterPartsGameObjectInformation.SkinnedMeshName);
        // The body waits hidden until the transformation. The weapon is active in itself and
        // appears together with the body it hangs in.
        item.Active = slot == SoulSlot.WEAPON;
        if (slot == SoulSlot.TOP)
        {
            (Frame.AwakenTransformBaseObject, Frame.AwakenTransformSkinnedMeshObject) = (item, meshes);
            // The capsule only supplies measures: Co_AwakenTransformStart copies its centre,
            // radius and height to the owner's own.
            if (item.Get<CapsuleCollider>() is var capsule && capsule.Exists())
                capsule.Enabled = false;
            return true;
        }

        (Frame.AwakenTransformWeaponBaseObject, Frame.AwakenTransformWeaponSkinnedMeshObject) = (item, meshes);
        // Relies on SoulBuildOrder, by which the body is mounted before the weapon.
        var body = Frame.AwakenTransformBaseObject!;
        // A rootBone of "Hand" would be sought at "Object/Model/Bone/Hand". Without a holder or
        // such a bone the weapon hangs at the body's origin.
        var hand = item.Get<StringHolder>() is var holder && holder.Exists() ? body.FindPath("Object/Model/Bone/" + holder.rootBone) : null;
        PlaceAtOrigin(item, hand.Exists() ? hand : body);
        return true;
    }

    private CharacterPartsInfo? PlanTransformPart(SoulSlot slot, string name, bool highQuality)
    {
        var old = Looks.SoulEquipPartsInfo[(int)slot];
        var part = CreateNewCharacterPartsInfo(Looks.AwakenTransformBasePrefabPath, name, old, highQuality);
        return IsSame(old, part) ? null : part;
    }

    private void ReplaceTransformPart(SoulSlot slot, CharacterPartsInfo part)
    {
        ConnectAwakenTransformEffectHelperGroup();
        // The old record must still be in its slot here, since ReplacePart returns its objects to
        // the pool; only then is it overwritten.
        ReplacePart(Looks.SoulEquipPartsInfo[(int)slot], part);
        Looks.SoulEquipPartsInfo[(int)slot] = part;
    }
}
