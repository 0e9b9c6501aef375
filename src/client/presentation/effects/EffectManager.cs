/// <summary>Makes, reuses and ends the effects of the world.</summary>
public partial class EffectManager : SingletonBehaviour<EffectManager>
{
    public void InitPool() { }

    public void InitEventDelegate() { }

    public void ClearPool() { }

    /// <summary>The effects of the player's skills.</summary>
    public void PreLoadCharacterEffects(LOAD_PRIORITY priority) { }

    /// <summary>Keeps so many of an effect ready.</summary>
    public void PreloadPrefab(string name, int count, LOAD_PRIORITY priority) { }
}
