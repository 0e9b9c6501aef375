/*
 * Answers for gathering that there is nothing to gather: lookups and creation give null, the flags
 * and actions give false, and the rest does nothing, so callers must be ready for null.
 */
using Engine;

public partial class HarvestManager
{
    public HarvestObject? GetHarvestByFieldObjectID(uint id) => null;

    public HarvestObject? CreateHarvest(int harvestID, MapObjectData mapObjectData) => null;

    public void DestroyHarvest(HarvestObject? harvest) { }

    /// <summary>
    /// The callback is not called, so nothing may wait for it.
    /// </summary>
    public void ResourceLoadAsync(int id, ClonedInstance<SceneObject>.OnCompleteCallback callback) { }

    public void CreateHarvestTargetObject() { }

    public bool OnPlayerStateChanged(LivingObject livingObject, AIStateTypes startState, AIStateTypes endState) => false;

    public HarvestObject? TargetHarvest => null;

    public bool IsGathering => false;

    public bool GatherTargetHarvest(bool userClick) => false;

    public HarvestObject? GetNearestHarvestForQuest(QuestProcess questProcess) => null;
}
