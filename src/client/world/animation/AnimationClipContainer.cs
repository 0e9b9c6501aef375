using Engine;

public sealed class AnimationClipItem
{
    /// <summary>That of an <see cref="AnimState"/>, or the name by which a skill asks for the clip.</summary>
    public string m_Name = "";
    public Motion? m_AnimationClip;
    [Optional] public bool m_OnlyLobby;
}

/// <summary>Clips that take the place of a state machine's own: a class's basic motions, or those of skills.</summary>
public sealed class AnimationClipContainer : Component
{
    [Optional] public List<AnimationClipItem> m_Items = [];

    /// <summary>Adds every clip of a model under its own name.</summary>
    [Stored, Optional]
    public ModelData? Model
    {
        get;
        set
        {
            field = value;
            foreach (var clip in value?.Clips ?? [])
            {
                if (!Contain(clip.Name))
                    m_Items.Add(new() { m_Name = clip.Name, m_AnimationClip = new(clip) });
            }
        }
    }

    public Motion? this[string name] => IndexAtName(name) is >= 0 and var index ? m_Items[index].m_AnimationClip : null;

    public bool Contain(string name) => IndexAtName(name) >= 0;

    public int IndexAtName(string name)
    {
        for (var i = 0; i < m_Items.Count; i++)
        {
            if (m_Items[i].m_Name == name)
                return i;
        }
        return -1;
    }
}
