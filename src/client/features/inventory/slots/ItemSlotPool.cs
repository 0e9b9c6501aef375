/*
 * Lends out item slots by template key and takes them back for reuse. Get delivers at once. For
 * GetAsync, a new slot is loaded, waits in m_createInstanceQueue to be copied, and then waits in
 * m_onGetQueue to be handed to the caller; OnFrame works through both queues a few entries at a
 * time. Awake has to run before slots are requested, since it sets the owner and gives the pool
 * its callbacks for creating and destroying.
 */
using Engine;

/// <summary>Keeps spare item slots by template, and spreads the making of new ones over frames.</summary>
public sealed class ItemSlotPool : GameAppManager
{
    private const float LifeTime = 1800;
    /// <summary>
    /// Ten slots waiting to be handed out take three frames: 4, 4 and 2.
    /// </summary>
    private const int HandOutsPerFrame = 4, CopiesPerFrame = 2;

    private readonly ObjectPool<string, UI_ItemSlotEx> m_ItemSlotPool = new();
    /// <summary>
    /// One inactive master for each key, kept under m_Owner; the slots of that key are copied from
    /// it, and Clear destroys it.
    /// </summary>
    private readonly Dictionary<string, UI_ItemSlotEx> m_BaseInstance = [];
    private readonly LinkedQueue<(Action<UI_ItemSlotEx?> OnCreate, UI_ItemSlotEx Prefab, SceneObject? Parent)> m_createInstanceQueue = new();
    private readonly LinkedQueue<(Action<UI_ItemSlotEx> OnGet, UI_ItemSlotEx Slot)> m_onGetQueue = new();
    private SceneObject? m_Owner;

    public static UI_ItemSlotEx? LoadTemplate(string key) =>
        GameResourceManager.instance.LoadFromPool<UI_ItemSlotEx>(key, GameResourceManager.PoolTypes.PrefabStock);

    public override void OnCreate(GameApp app) => Awake(app.Owner);

    public void Awake(SceneObject owner)
    {
        m_Owner = owner;
        m_ItemSlotPool.Create(CreateItemSlot, CreateItemSlotAsync, static (slot, parent) => slot.Owner.SetParent(parent), DestroyItemSlot, null);
        m_ItemSlotPool.PoolObjectLifeTime = LifeTime;
    }

    public UI_ItemSlotEx? Get(string path, SceneObject? parent)
    {
        var slot = m_ItemSlotPool.Get(path, parent);
        if (slot.Exists())
            slot.SetActiveObject(true);
        return slot;
    }

    public void GetAsync(string path, SceneObject parent, Action<UI_ItemSlotEx> onComplete) => m_ItemSlotPool.GetAsync(path, m_Owner, (_, slot) =>
    {
        // The view that asked may be gone by the time the slot arrives. The slot then goes back to
        // the pool and onComplete is not called; Return ignores a slot that does not exist.
        if (!slot.Exists() || !parent.Exists())
        {
            Return(path, slot);
            return;
        }
        // The slot stays hidden under its new parent until HandOut activates it and calls
        // onComplete in the same step, so it is not seen unfilled while it waits.
        slot.SetActiveObject(false);
        slot.Owner.SetParent(parent);
        m_onGetQueue.Enqueue((onComplete, slot));
    });

    public void EnsurePool(string key, int count)
    {
        // If the pool counts 3 and 8 are wanted, five copies are requested, and each enters the
        // pool through Return once it is made. If there are enough already, nothing happens.
        for (var i = m_ItemSlotPool.GetItemCount(key); i < count; i++)
            CreateItemSlotAsync(key, m_Owner, slot => Return(key, slot));
    }

    public void Return(string? path, UI_ItemSlotEx? itemSlot)
    {
        if (!itemSlot.Exists())
            return;
        // A slot without a key cannot be filed in the pool, so it is logged and destroyed.
        if (string.IsNullOrEmpty(path))
        {
            CrashReporter.instance.LogException(new ArgumentException("ItemSlotPool null key:" + itemSlot.Owner.Name));
            DestroyItemSlot(itemSlot);
            return;
        }

        m_createInstanceQueue.RemoveIf(node => node.Prefab == itemSlot);
        // A slot can come back before its hand-out. If its entry stayed, HandOut would activate a
        // pooled slot and give it to the former caller.
        m_onGetQueue.RemoveIf(node => node.Slot == itemSlot);
        itemSlot.SetActiveObject(false);
        itemSlot.Owner.SetParent(m_Owner);
        m_ItemSlotPool.Return(path, itemSlot);
    }

    public void ProcessOldInstances() => m_ItemSlotPool.ProcessOldInstances();

    public void ProcessDestroyQueue() => m_ItemSlotPool.ProcessDestroyQueue();

    public override void OnFrame()
    {
        // Finished slots go first. No copies are made in a frame that starts with hand-outs
        // waiting, which keeps the two costs apart.
        if (m_onGetQueue.Count > 0)
            HandOut();
        else
            MakeCopies();
    }

    public override void OnDestroy() => Clear();

    public void Clear()
    {
        // Requests that still wait in the queues are dropped, and their callbacks do not run.
        m_createInstanceQueue.Clear();
        m_onGetQueue.Clear();
        foreach (var master in m_BaseInstance.Values)
            DestroyItemSlot(master);
        m_BaseInstance.Clear();
        m_ItemSlotPool.Clear();
    }

    private static void DestroyItemSlot(UI_ItemSlotEx slot)
    {
        if (slot.Exists())
            slot.DestroyOwnObject();
    }

    private static UI_ItemSlotEx Copy(UI_ItemSlotEx original, SceneObject? parent, bool active)
    {
        var copy = original.Owner.Copy(parent);
        copy.Active = active;
        return copy.Get<UI_ItemSlotEx>()!;
    }

    private void HandOut()
    {
        for (var i = 0; i < HandOutsPerFrame && m_onGetQueue.Count > 0; i++)
        {
            var (onGet, slot) = m_onGetQueue.Dequeue();
            // The slot may have been destroyed while it waited. It still uses up one of the
            // frame's hand-outs.
            if (!slot.Exists())
                continue;
            slot.SetActiveObject(true);
            onGet(slot);
        }
    }

    private void MakeCopies()
    {
        for (var i = 0; i < CopiesPerFrame && m_createInstanceQueue.Count > 0; i++)
        {
            var (onCreate, prefab, parent) = m_createInstanceQueue.Dequeue();
            onCreate(Copy(prefab, parent, active: true));
        }
    }

    /// <summary>
    /// The first template that arrives for a key becomes its master; later ones are ignored until
    /// Clear.
    /// </summary>
    private UI_ItemSlotEx InitializeBaseInstance(string key, UI_ItemSlotEx template) =>
        m_BaseInstance.TryGetValue(key, out var master) ? master : m_BaseInstance[key] = Copy(template, m_Owner, active: false);

    private UI_ItemSlotEx? CreateItemSlot(string key, SceneObject? parent) =>
        LoadTemplate(key) is var template && template.Exists() ? Copy(InitializeBaseInstance(key, template), parent, active: true) : null;

    private void CreateItemSlotAsync(string key, SceneObject? parent, Action<UI_ItemSlotEx?> onComplete) =>
        GameResourceManager.instance.LoadAsyncFromPool<UI_ItemSlotEx>(key, GameResourceManager.PoolTypes.PrefabStock, LOAD_PRIORITY.UI, (_, loaded) =>
        {
            // Loading only queues the work; MakeCopies makes the copy and calls onComplete from
            // OnFrame.
            if (loaded is UI_ItemSlotEx template)
                m_createInstanceQueue.Enqueue((onComplete, InitializeBaseInstance(key, template), parent));
        });
}
