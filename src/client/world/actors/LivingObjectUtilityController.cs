/// <summary>What the parts of an actor ask of the whole.</summary>
public partial class LivingObjectUtilityController
{
    public void SetAiState(AIStateTypes state, bool skipCheckSkillAvailable, bool presetByClient) { }

    public void ClearTarget() { }
}
