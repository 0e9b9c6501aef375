using System.Runtime.CompilerServices;
using Engine;

// Sprites go by short names. The sprite table leads from them to the paths of picture files; drawn sprites need no row.
public sealed partial class GameResourceManager
{
    private const string EmptySprite = "Empty";

    /// <summary>The name that each image waits for.</summary>
    private readonly ConditionalWeakTable<Image, string> m_AwaitedSprites = [];

    /// <summary>The path of a sprite; that of an empty one for a name that there is not.</summary>
    public string GetSpriteFullName(string spriteName)
    {
        var table = SpriteDataTable.instance;
        if (!table.IsLoaded())
            table.LoadPool();
        if (table.TryGetValue(spriteName, out var handle))
            return handle.FullName;
        if (Assets.Sprites.Has(spriteName))
            return spriteName;

        if (!string.IsNullOrEmpty(spriteName))
            MissingContent.Warn($"sprite named {spriteName}");
        return table.TryGetValue(EmptySprite, out handle) ? handle.FullName : EmptySprite;
    }

    public bool ContainSpriteName(string spriteName)
    {
        var table = SpriteDataTable.instance;
        if (!table.IsLoaded())
            table.LoadPool();
        return table.TryGetValue(spriteName, out _) || Assets.Sprites.Has(spriteName);
    }

    public void CreateSpriteFullNamePool() => SpriteDataTable.instance.LoadPool();

    public void ClearSpriteNamePool() => SpriteDataTable.instance.Clear();

    /// <param name="resourcesFirst">Has no effect.</param>
    public Sprite? GetSpriteFromPool(string spriteName, bool resourcesFirst = false) =>
        LoadFromPool<Sprite>(GetSpriteFullName(spriteName), PoolTypes.Sprite);

    public void GetSpriteFromPoolAsync(string spriteName, OnLoadCompleteCallback? onComplete, LOAD_PRIORITY priority = LOAD_PRIORITY.UI) =>
        LoadAsyncFromPool<Sprite>(GetSpriteFullName(spriteName), PoolTypes.Sprite, priority, onComplete);

    /// <param name="checkValidGameObject">Nobody is told when this object is gone by then.</param>
    public void GetSpriteFromPoolAsync(
        string spriteName,
        EngineObject? checkValidGameObject,
        OnLoadCompleteCallback? onComplete,
        LOAD_PRIORITY priority = LOAD_PRIORITY.UI) =>
        GetSpriteFromPoolAsync(spriteName, (path, sprite) =>
        {
            if (checkValidGameObject.Exists())
                onComplete?.Invoke(path, sprite);
        }, priority);

    /// <summary>
    /// Puts a sprite into an image, which is switched off until it is there. One that was asked for earlier and comes later is not shown.
    /// </summary>
    public void GetSpriteFromPoolAsync(string spriteName, Image? image, LOAD_PRIORITY priority = LOAD_PRIORITY.UI)
    {
        if (!image.Exists())
            return;

        var isOther = m_AwaitedSprites.TryGetValue(image, out var awaited) && awaited != spriteName;
        if (!isOther && image.Sprite?.Name == spriteName)
            return;

        m_AwaitedSprites.AddOrUpdate(image, spriteName);
        image.Enabled = false;
        GetSpriteFromPoolAsync(spriteName, image, (_, sprite) =>
        {
            if (!m_AwaitedSprites.TryGetValue(image, out var last) || last != spriteName)
                return;

            m_AwaitedSprites.Remove(image);
            image.Sprite = sprite as Sprite;
            image.Enabled = true;
        }, priority);
    }

    public void ClearSpritePool() => ClearResourcePool(PoolTypes.Sprite);

    /// <summary>Forgets the shared sprite of exactly this path.</summary>
    public void RemoveSpriteFromPool(string spriteName)
    {
        if (m_resourcePool.TryGetValue(PoolTypes.Sprite, out var pool))
            pool.Remove(spriteName);
    }
}
