using Engine;

/// <summary>
/// All sounds of the game by their keys: which recordings there are of each, what kind it is, and how much its volume and
/// height may vary. A sound is a number into the arrays. The publisher makes it from an <see cref="AudioContainer"/>.
/// </summary>
public sealed class RuntimeAudioContainer : DataTableBase, IBuiltFromDocument
{
    public const string ASSET_NAME = "AudioContainer";

    /// <summary>Stands in place of a range's lower end when nothing varies.</summary>
    private const short Fixed = -1;
    private const float Thousandth = 0.001f;

    public AudioKeyOffsetDictionary m_Offset = new();
    public int[] m_KeyClipOffset = [];
    public int[] m_KeyClipCount = [];

    /// <summary>The recordings of all sounds, one sound after the other.</summary>
    public string[] ClipKeyDataBlock = [];
    public SoundManager.OutputType[] OutputType = [];

    // Ranges in thousandths.
    public short[] MinPitchDataBlock = [];
    public short[] MaxPitchDataBlock = [];
    public short[] MinVolumeDataBlock = [];
    public short[] MaxVolumeDataBlock = [];

    /// <summary>One sound, or none.</summary>
    public readonly struct Handle(RuntimeAudioContainer? container, int offset, int blockOffset, int blockCount)
    {
        public static readonly Handle None = new(null, -1, 0, 0);

        private readonly RuntimeAudioContainer? m_Container = container;
        private readonly int m_BlockOffset = blockOffset;
        private readonly int m_BlockCount = blockCount;

        public int Offset { get; } = offset;
        public bool IsValid => Offset >= 0;
        public SoundManager.OutputType OutputType => m_Container!.OutputType[Offset];
        public float MinPitch => m_Container!.MinPitchDataBlock[Offset] * Thousandth;
        public float MaxPitch => m_Container!.MaxPitchDataBlock[Offset] * Thousandth;
        public float MinVolume => m_Container!.MinVolumeDataBlock[Offset] * Thousandth;
        public float MaxVolume => m_Container!.MaxVolumeDataBlock[Offset] * Thousandth;

        /// <summary>One of its recordings by chance.</summary>
        public int GetRandom() => Chance.Source.Next(m_BlockCount);

        public string GetKey(int clipOrder) => m_Container!.ClipKeyDataBlock[m_BlockOffset + clipOrder];

        public void Load(int clipOrder, OnLoadCompleteCallback? onComplete, LOAD_PRIORITY priority) =>
            GameResourceManager.instance.LoadAsyncFromPool<SoundClip>(
                SoundManager.SoundPath + GetKey(clipOrder), GameResourceManager.PoolTypes.Audio, priority, onComplete);

        /// <summary>Makes a source ready to play it: no two steps sound alike.</summary>
        public void SetVolumePitch(SoundSource source)
        {
            source.Pitch = m_Container!.MinPitchDataBlock[Offset] == Fixed ? 1 : Between(MinPitch, MaxPitch);
            source.Volume = m_Container.MinVolumeDataBlock[Offset] == Fixed ? 1 : Between(MinVolume, MaxVolume);
        }

        internal int ClipCount => m_BlockCount;

        private static float Between(float min, float max) => float.Lerp(min, max, Chance.Source.NextSingle());
    }

    string IBuiltFromDocument.DocumentName => SoundManager.DefaultAudioContainerXML + ".xml";
    string IBuiltFromDocument.AssetName => ASSET_NAME;

    /// <summary>None before the tables are there.</summary>
    public static RuntimeAudioContainer? Load()
    {
        using var stopwatch = new StopwatchLogger("Load RuntimeAudioContainer");
        return GameResourceManager.instance.LoadTable<RuntimeAudioContainer>(SystemDefine.DATA_TABLE_PATH + ASSET_NAME);
    }

    public bool Get(AudioKey key, out Handle handle)
    {
        var found = m_Offset.TryGetValue(key, out var offset);
        handle = found ? new(this, offset, m_KeyClipOffset[offset], m_KeyClipCount[offset]) : new(this, -1, 0, 0);
        return found;
    }

    public void Load(Handle handle, int clipOrder, OnLoadCompleteCallback? onComplete, LOAD_PRIORITY priority) =>
        handle.Load(clipOrder, onComplete, priority);

    /// <inheritdoc cref="PreLoadSound(AudioKey, LOAD_PRIORITY, HashSet{string})"/>
    public bool PreLoadSound(string? key, LOAD_PRIORITY priority, HashSet<string> loading) => PreLoadSound(new AudioKey(key), priority, loading);

    /// <summary>Loads all recordings of a sound; false when there is no such sound.</summary>
    /// <param name="loading">Those on their way.</param>
    public bool PreLoadSound(AudioKey key, LOAD_PRIORITY priority, HashSet<string> loading)
    {
        if (!Get(key, out var handle))
            return false;

        for (var i = 0; i < handle.ClipCount; i++)
        {
            if (loading.Add(SoundManager.SoundPath + handle.GetKey(i)))
                handle.Load(i, (path, _) => loading.Remove(path), priority);
        }
        return true;
    }

    public void Build(string[] documentPaths)
    {
        var sounds = new AudioContainer();
        foreach (var path in documentPaths)
            sounds.LoadFromXML(path);
        var all = sounds.AudioClipTable.Values.ToArray();
        m_Offset.AddRange([.. sounds.AudioClipTable.Keys], [.. Enumerable.Range(0, all.Length)]);
        ClipKeyDataBlock = [.. all.SelectMany(static sound => sound.audioClips)];
        m_KeyClipCount = [.. all.Select(static sound => sound.audioClips.Count)];
        m_KeyClipOffset = [.. all.Select((_, index) => m_KeyClipCount.Take(index).Sum())];
        OutputType = [.. all.Select(static sound => sound.outputType)];
        MinPitchDataBlock = [.. all.Select(static sound => sound.RandomizePitch ? InThousandths(sound.RandomizePitchMin) : Fixed)];
        MaxPitchDataBlock = [.. all.Select(static sound => InThousandths(sound.RandomizePitchMax))];
        MinVolumeDataBlock = [.. all.Select(static sound => sound.RandomizeVolume ? InThousandths(sound.RandomizeVolumeMin) : Fixed)];
        MaxVolumeDataBlock = [.. all.Select(static sound => InThousandths(sound.RandomizeVolumeMax))];
    }

    protected override void WhenLoaded() => m_Offset.BuildMaps();

    private static short InThousandths(float value) => checked((short)MathF.Round(value / Thousandth));
}
