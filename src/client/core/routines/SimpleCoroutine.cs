using Engine;

/// <summary>
/// Runs many small routines for one owner, who calls <see cref="Update"/> once a frame. A routine yields the game time at
/// which it goes on: <see cref="WaitForSeconds"/>, or 0 for the next frame. It may start and stop others, and itself.
/// </summary>
public sealed class SimpleCoroutine
{
    /// <summary>Names no routine.</summary>
    public const long INVALID_UID = 0;

    private readonly List<IEnumerator<float>?> m_Coroutines = [];
    private readonly List<long> m_SlotUidLookUpTable = [];
    private readonly Queue<int> m_EmptySlots = [];
    private long m_LastUid = 1;

    public static float WaitForSeconds(float seconds) => Clock.Time + seconds;

    /// <summary>Its first step runs in this call. The id is never given again, so it may be kept after the routine's end.</summary>
    public long StartCoroutine(IEnumerator<float> routine)
    {
        var uid = ++m_LastUid;
        if (m_EmptySlots.TryDequeue(out var slot))
        {
            (m_Coroutines[slot], m_SlotUidLookUpTable[slot]) = (routine, uid);
        }
        else
        {
            slot = m_Coroutines.Count;
            m_Coroutines.Add(routine);
            m_SlotUidLookUpTable.Add(uid);
        }
        Process(slot);
        return uid;
    }

    public void Update()
    {
        for (var slot = 0; slot < m_Coroutines.Count; slot++)
        {
            if (m_Coroutines[slot] is { } routine && Clock.Time >= routine.Current)
                Process(slot);
        }
    }

    /// <summary>Returns <see cref="INVALID_UID"/>, for the field that held the id.</summary>
    public long StopCoroutine(long uid)
    {
        var slot = uid <= INVALID_UID ? -1 : m_SlotUidLookUpTable.IndexOf(uid);
        if (slot >= 0)
        {
            (m_Coroutines[slot], m_SlotUidLookUpTable[slot]) = (null, -1);
            m_EmptySlots.Enqueue(slot);
        }
        return INVALID_UID;
    }

    public void StopAllCoroutine()
    {
        m_Coroutines.Clear();
        m_SlotUidLookUpTable.Clear();
        m_EmptySlots.Clear();
    }

    public bool IsRunning(long uid) => uid > INVALID_UID && m_SlotUidLookUpTable.Contains(uid);

    private void Process(int slot)
    {
        var uid = m_SlotUidLookUpTable[slot];
        var goesOn = false;
        try
        {
            goesOn = m_Coroutines[slot]!.MoveNext();
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
        }

        // By its id: if it stopped itself, its slot may be another's by now.
        if (!goesOn)
            StopCoroutine(uid);
    }
}
