/*
 * Reads sound lists from XML into a tree of domains, categories and sounds, and indexes each sound
 * by its full key and by that key's hash. LoadFromXML finds or makes the domain and category, adds
 * the sound, fills it from its element, and only then has Register enter it in both tables. Tree
 * and tables hold the same AudioKeyData objects, but removing a category or sound from the tree
 * leaves the tables as they were.
 */
using System.Xml;
using System.Xml.Linq;

/// <summary>
/// The list of all sounds as people write it: domains hold categories, categories hold sounds, and a sound is called by all
/// three names, "UI#Button#Click". The publisher makes a <see cref="RuntimeAudioContainer"/> of it.
/// </summary>
public sealed class AudioContainer
{
    public Dictionary<string, DomainData> Domains { get; } = [];
    public Dictionary<string, AudioKeyData> AudioClipTable { get; } = [];
    /// <summary>
    /// Keyed by AudioKey.Hash, so the numbers hold for one run only and must not be stored.
    /// </summary>
    public Dictionary<int, AudioKeyData> AudioClipHashTable { get; } = [];

    public static string MakeKeyString(string domain, string category, string item) => $"{domain}#{category}#{item}";

    /// <summary>Null when the name is taken.</summary>
    public DomainData? AddDomain(string name)
    {
        var domain = new DomainData { name = name };
        return Domains.TryAdd(name, domain) ? domain : null;
    }

    public AudioKeyData? GetAudioClipData(string key) => AudioClipTable.GetValueOrDefault(key);

    public AudioKeyData? GetAudioClipData(int hash) => AudioClipHashTable.GetValueOrDefault(hash);

    /// <summary>Adds the sounds of a file; several files may fill one domain or category.</summary>
    /// <exception cref="InvalidDataException">Names the line that is wrong.</exception>
    public void LoadFromXML(string path)
    {
        XElement root;
        try
        {
            root = XElement.Load(path, LoadOptions.SetLineInfo);
        }
        catch (XmlException exception)
        {
            throw new InvalidDataException($"{Path.GetFileName(path)}: {exception.Message}", exception);
        }

        // A DOMAIN may be the root itself or lie at any depth, while CATEGORY, ITEM and CLIP count
        // only as direct children.
        foreach (var domain in root.DescendantsAndSelf("DOMAIN"))
        {
            var domainData = Domains.GetValueOrDefault(KeyOf(domain)) ?? New(domain, AddDomain);
            foreach (var category in domain.Elements("CATEGORY"))
            {
                var categoryData = domainData.Category.GetValueOrDefault(KeyOf(category)) ?? New(category, domainData.AddCategory);
                // New puts the sound into its category before Read fills it, so a second ITEM with
                // the same Key faults, even from another file. Nothing is rolled back after a
                // fault: what was added before it stays.
                foreach (var item in category.Elements("ITEM"))
                    Register(MakeKeyString(domainData.name, categoryData.name, KeyOf(item)), Read(item, New(item, categoryData.AddAudioKey)));
            }
        }

        T New<T>(XElement element, Func<string, T?> add) where T : class =>
            add(KeyOf(element)) ?? throw Fault(element, $"there is already a {element.Name.LocalName} {KeyOf(element)}");

        string KeyOf(XElement element) => Need(element, "Key");

        // An empty attribute counts as a missing one.
        string Need(XElement element, string name) =>
            element.Attribute(name)?.Value is { Length: > 0 } value ? value : throw Fault(element, $"{element.Name.LocalName} has no {name}");

        AudioKeyData Read(XElement item, AudioKeyData sound)
        {
            var type = Need(item, "audio_type");
            // TryParse also accepts any number that fits, so IsDefined is needed to turn away one
            // that matches no member.
            if (!Enum.TryParse(type, out sound.outputType) || !Enum.IsDefined(sound.outputType))
                throw Fault(item, $"there is no audio_type {type}");

            foreach (var clip in item.Elements("CLIP"))
                sound.AddClip(KeyOf(clip));
            if (sound.audioClips.Count == 0)
                throw Fault(item, $"{sound.name} has no CLIP");

            // Without a VOLUME or PITCH element the sound keeps its field defaults, with
            // randomizing off.
            if (item.Element("VOLUME") is { } volume)
                (sound.RandomizeVolume, sound.RandomizeVolumeMin, sound.RandomizeVolumeMax) = Range(volume);
            if (item.Element("PITCH") is { } pitch)
                (sound.RandomizePitch, sound.RandomizePitchMin, sound.RandomizePitchMax) = Range(pitch);
            return sound;
        }

        (bool, float, float) Range(XElement element) =>
            (Need(element, "rand_enable") == "1", Need(element, "rand_min").ToFloat(), Need(element, "rand_max").ToFloat());

        InvalidDataException Fault(XElement element, string message) =>
            new($"{Path.GetFileName(path)}({((IXmlLineInfo)element).LineNumber}): {message}");
    }

    private void Register(string key, AudioKeyData sound)
    {
        AudioClipTable.Add(key, sound);
        // When two keys share a hash the first keeps the entry, so a lookup by number can return a
        // different sound than the full key would. The text table above stays exact, and throws on
        // a repeated key.
        AudioClipHashTable.TryAdd(new AudioKey(key).Hash, sound);
    }
}

public sealed class DomainData
{
    public string name = "domain";

    public Dictionary<string, CategoryData> Category { get; } = [];

    /// <summary>Null when the name is taken.</summary>
    public CategoryData? AddCategory(string categoryName)
    {
        var category = new CategoryData { name = categoryName, parent = this };
        return Category.TryAdd(categoryName, category) ? category : null;
    }

    public bool RemoveCategory(string categoryName) => Category.Remove(categoryName);
}

public sealed class CategoryData
{
    /// <summary>
    /// Set by AddCategory; it stays set after RemoveCategory.
    /// </summary>
    public DomainData? parent;
    public string name = "category";

    public Dictionary<string, AudioKeyData> Audiokeys { get; } = [];

    /// <summary>Null when the name is taken.</summary>
    public AudioKeyData? AddAudioKey(string keyName)
    {
        var sound = new AudioKeyData { name = keyName, parent = this };
        return Audiokeys.TryAdd(keyName, sound) ? sound : null;
    }

    public bool RemoveAudioKey(string keyName) => Audiokeys.Remove(keyName);
}

/// <summary>One sound. Of several recordings, chance picks one each time.</summary>
public sealed class AudioKeyData
{
    public CategoryData? parent;
    public string name = "key";
    public SoundManager.OutputType outputType;
    /// <summary>
    /// Holds at least one clip after LoadFromXML, in file order; a clip listed twice is kept twice.
    /// </summary>
    public List<string> audioClips = [];
    public bool RandomizeVolume;
    public float RandomizeVolumeMin = 0.9f;
    public float RandomizeVolumeMax = 1;
    public bool RandomizePitch;
    public float RandomizePitchMin = 0.9f;
    public float RandomizePitchMax = 1.1f;

    public void AddClip(string clip) => audioClips.Add(clip);
}
