/*
 * Collects sprite names and packs their sprites into one texture as late as possible. Add only
 * notes the name and marks the atlas as out of date; the next Get runs Build, which packs all the
 * names again and refills the table. Clear unloads the sprites and the texture and forgets the
 * names.
 */
using Engine;

/// <summary>Sprites put into one texture at run time, when the first of them is asked for.</summary>
public sealed class RuntimeAtlas
{
    private const int LargestSide = 512;

    private readonly List<string> m_spriteNames = [];
    private readonly Dictionary<string, Sprite> m_spriteTable = [];
    private Texture? m_atlas;
    private bool m_isDirty;

    public void Add(string spriteName)
    {
        m_spriteNames.Add(spriteName);
        m_isDirty = true;
    }

    public Sprite? Get(string spriteName)
    {
        Build();
        return m_spriteTable.GetValueOrDefault(spriteName);
    }

    public void Build()
    {
        if (!m_isDirty)
            return;

        m_isDirty = false;
        m_spriteTable.Clear();
        // A sprite that cannot be loaded leaves an empty one in its place, so that names, sprites
        // and places keep the same indexes.
        var sprites = m_spriteNames.ConvertAll(static name => GameResourceManager.instance.Load<Sprite>(name) ?? Sprite.Empty);
        var places = new Rect[sprites.Count];
        m_atlas = SpritePacker.Pack(sprites, places, LargestSide);
        for (var i = 0; i < places.Length; i++)
            m_spriteTable[m_spriteNames[i]] = new Sprite(m_spriteNames[i], m_atlas, places[i]);
    }

    public void Clear()
    {
        foreach (var sprite in m_spriteTable.Values)
            GameResourceManager.instance.UnloadAsset(sprite);
        if (m_atlas is not null)
            GameResourceManager.instance.UnloadAsset(m_atlas);
        m_atlas = null;
        m_spriteTable.Clear();
        m_spriteNames.Clear();
    }
}
