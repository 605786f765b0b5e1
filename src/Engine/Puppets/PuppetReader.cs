using System.Globalization;
using System.Linq;

namespace Halvanes.Engine;

/// <summary>Reads a puppet file; docs/motion.md explains it.</summary>
internal sealed class PuppetReader(Element file, Faults faults)
{
    private static readonly string[] EASES = ["", "even", "fast", "slow", "step"];

    /// <summary>What a pose or key says of a bone, foot or slot: numbers, a part, or both.</summary>
    private readonly record struct Said(Stance? Stance, string? Part);

    private const float PIXELS = 100f;    // of a unit
    private const float PART = 5f;    // units: no drawing reaches farther from its bone

    private readonly List<Joint> m_joints = [];
    private readonly List<Foot> m_feet = [];
    private readonly List<Wear> m_slots = [];
    private readonly Dictionary<string, Dictionary<string, Said>> m_poses = [];
    private readonly Dictionary<string, Clip> m_clips = [];
    private readonly Dictionary<string, (float Shift, float Size)> m_most = [];    // how far poses and keys move and stretch a bone or foot
    private Dictionary<string, Said>? m_firstPose;

    private IEnumerable<string> Bones => m_joints.Select(joint => joint.Name);

    public PuppetData Read()
    {
        Check(file, "sheet", "skin", "isStory");
        foreach (Element part in file.Children)
        {
            switch (part.Name)
            {
                case "Bone": ReadBone(part); break;
                case "Foot": ReadFoot(part); break;
                case "Slots": ReadSlots(part); break;
                case "Pose": ReadPose(part); break;
                case "Clip": ReadClip(part); break;
                default: faults.Add(part.Place, $"a puppet has no <{part.Name}>"); break;
            }
        }
        Shape rest = new(this, 0f, false);
        rest.Add(0f, "", m_firstPose ?? [], []);
        return new PuppetData(file.Place.File, rest.Finish(0f, []))
        {
            Sheets = Words(Text(file, "sheet")),
            IsStory = Find(file, "isStory")?.Value == "true",
            Skin = Text(file, "skin"),
            Joints = [.. m_joints],
            Feet = [.. m_feet],
            Slots = [.. m_slots],
            Clips = m_clips,
            Reach = Reach(),
        };
    }

    private void ReadBone(Element e)
    {
        Check(e, "name", "on", "at", "soft", "free");
        float[] at = Find(e, "at") is { } place ? Numbers(place.Value, place.Place, 2) : [0f, 0f];
        m_joints.Add(new Joint(Text(e, "name"), Find(e, "on") is null ? -1 : Bone(e, "on"), new Vector2(at[0], at[^1]), Number(e, "soft", 0f), Find(e, "free")?.Value == "yes"));
    }

    private void ReadFoot(Element e)
    {
        Check(e, "name", "boot", "on", "sole", "heel", "toe", "knee");
        int boot = Bone(e, "boot"), on = Bone(e, "on");
        if (boot < 0 || on < 0) return;
        int shin = m_joints[boot].Parent, thigh = shin < 0 ? -1 : m_joints[shin].Parent;
        if (thigh < 0)
        {
            faults.Add(e.Place, "above a boot there must be two bones, shin and thigh");
            return;
        }
        Vector2 ground = Vector2.Zero;
        for (int bone = on; bone >= 0; bone = m_joints[bone].Parent) ground -= m_joints[bone].At;
        m_feet.Add(new Foot(
            Text(e, "name"), on, ground, thigh, shin, boot,
            Number(e, "sole"), Number(e, "heel"), Number(e, "toe"), Find(e, "knee")?.Value == "back" ? -1f : 1f));
    }

    /// <summary>Back to front, bone:part. A slot is called by its bone; a second one on that bone by its part.</summary>
    private void ReadSlots(Element e)
    {
        Check(e);
        foreach (string word in Words(e.Text))
        {
            string[] names = word.Split(':');
            int bone = m_joints.FindIndex(joint => joint.Name == names[0]);
            if (bone < 0) faults.Add(e.Place, $"there is no bone \"{names[0]}\"{Faults.Suggest(names[0], Bones)}");
            string name = m_slots.Exists(slot => slot.Name == names[0]) ? names[^1] : names[0];
            m_slots.Add(new Wear(name, Math.Max(bone, 0), names[^1]));
        }
    }

    private void ReadPose(Element e)
    {
        Dictionary<string, Said> pose = ReadTargets(e, "name");
        m_poses[Text(e, "name")] = pose;
        m_firstPose ??= pose;
    }

    private void ReadClip(Element e)
    {
        Check(e, "name", "steps", "blend", "same");
        string name = Text(e, "name");
        if (m_clips.ContainsKey(name)) faults.Add(e.Place, $"there are two clips \"{name}\"");
        if (Find(e, "same") is { } same)
        {
            if (m_clips.TryGetValue(same.Value, out Clip? first)) m_clips[name] = first;
            else faults.Add(same.Place, $"there is no clip \"{same.Value}\" above this one{Faults.Suggest(same.Value, m_clips.Keys)}");
            return;
        }

        float steps = Number(e, "steps");
        Shape shape = new(this, steps, name.Contains("Loop", StringComparison.Ordinal));
        List<(float At, ClipEvent Event)> events = [];
        foreach (Element mark in e.Children)
        {
            float at = Number(mark, "at");
            if (at > steps) faults.Add(mark.Place, $"step {at} lies behind the end of {name}");
            if (mark.Name == "Key") ReadKey(mark, at, shape);
            else if (mark.Name == "Event") events.Add((at, ReadEvent(mark)));
            else faults.Add(mark.Place, $"a clip has no <{mark.Name}>");
        }
        m_clips[name] = shape.Finish(Number(e, "blend", 0f), [.. events.OrderBy(mark => mark.At)]);
    }

    private void ReadKey(Element e, float at, Shape shape)
    {
        string ease = Find(e, "ease")?.Value ?? "";
        if (!EASES.Contains(ease)) faults.Add(Find(e, "ease")!.Value.Place, $"there is no ease \"{ease}\"{Faults.Suggest(ease, EASES)}");
        Dictionary<string, Said>? pose = null;
        if (Find(e, "pose") is { } named && !m_poses.TryGetValue(named.Value, out pose))
            faults.Add(named.Place, $"there is no pose \"{named.Value}\"{Faults.Suggest(named.Value, m_poses.Keys)}");
        shape.Add(at, ease, pose, ReadTargets(e, "at", "pose", "ease"));
    }

    private ClipEvent ReadEvent(Element e)
    {
        Check(e, "at", "name", "int", "float", "text");
        return new ClipEvent(Text(e, "name"), (int)Number(e, "int", 0f), Number(e, "float", 0f), Find(e, "text")?.Value ?? "");
    }

    private Dictionary<string, Said> ReadTargets(Element e, params string[] others)
    {
        Dictionary<string, Said> all = [];
        foreach (Element.Attribute attribute in e.Attributes)
        {
            if (others.Contains(attribute.Name)) continue;
            Foot? foot = m_feet.Find(foot => foot.Name == attribute.Name);
            bool isKnown = foot != null || m_joints.Exists(joint => joint.Name == attribute.Name) || m_slots.Exists(slot => slot.Name == attribute.Name);
            if (!isKnown)
            {
                string[] known = [.. Bones, .. m_feet.Select(one => one.Name), .. m_slots.Select(slot => slot.Name)];
                faults.Add(attribute.Place, $"there is no bone, foot or slot \"{attribute.Name}\"{Faults.Suggest(attribute.Name, known)}");
            }

            Stance? stance = null;
            string? part = null;
            foreach (string word in Words(attribute.Value))
            {
                if (char.IsAsciiLetter(word[0])) part = word;
                else stance = Remember(attribute.Name, ReadStance(word, attribute.Place, foot));
            }
            all[attribute.Name] = new Said(stance, part);
        }
        return all;
    }

    /// <summary>Of a bone: degrees, x, y, width, height. Of a foot: x, height, turn.</summary>
    private Stance ReadStance(string text, Place place, Foot? foot)
    {
        float[] n = Numbers(text, place, foot == null ? 5 : 3);
        float Or(int i, float rest) => i < n.Length ? n[i] : rest;
        return foot == null
            ? new Stance(n[0], new Vector2(Or(1, 0f), Or(2, 0f)), new Vector2(Or(3, 1f), Or(4, 1f)))
            : foot.Roll(Stance.REST with { Angle = Or(2, 0f), Shift = new Vector2(n[0], Or(1, 0f)) });
    }

    private Stance Remember(string name, Stance stance)
    {
        (float shift, float size) = m_most.GetValueOrDefault(name, (0f, 1f));
        m_most[name] = (MathF.Max(shift, stance.Shift.Length()), MathF.Max(size, MathF.Max(MathF.Abs(stance.Size.X), MathF.Abs(stance.Size.Y))));
        return stance;
    }

    /// <summary>At most: all bones stretched out and moved as far as any clip moves them.</summary>
    private float Reach()
    {
        float[] far = new float[m_joints.Count], sizes = new float[m_joints.Count];
        for (int i = 0; i < far.Length; i++)
        {
            Joint joint = m_joints[i];
            (float shift, float size) = m_most.GetValueOrDefault(joint.Name, (0f, 1f));
            float parent = joint.Parent < 0 ? 1f : sizes[joint.Parent];
            far[i] = (joint.Parent < 0 ? 0f : far[joint.Parent]) + parent * (joint.At.Length() + shift);
            sizes[i] = parent * size;
        }
        float most = far.Length == 0 ? 0f : far.Max();
        foreach (Foot foot in m_feet) most = MathF.Max(most, far[foot.On] + sizes[foot.On] * (foot.Ground.Length() + foot.Sole + m_most.GetValueOrDefault(foot.Name).Shift));
        return most / PIXELS + PART;
    }

    private void Check(Element e, params string[] known)
    {
        foreach (Element.Attribute attribute in e.Attributes)
        {
            if (!known.Contains(attribute.Name)) faults.Add(attribute.Place, $"<{e.Name}> has no \"{attribute.Name}\"{Faults.Suggest(attribute.Name, known)}");
        }
    }

    private string Text(Element e, string name)
    {
        if (Find(e, name) is { } found) return found.Value;
        faults.Add(e.Place, $"<{e.Name}> needs \"{name}\"");
        return "";
    }

    private int Bone(Element e, string attribute)
    {
        string name = Text(e, attribute);
        int bone = m_joints.FindIndex(joint => joint.Name == name);
        if (bone < 0) faults.Add(Find(e, attribute)?.Place ?? e.Place, $"there is no bone \"{name}\" above this one{Faults.Suggest(name, Bones)}");
        return bone;
    }

    /// <param name="or">What it is if it isn't given; otherwise it must be.</param>
    private float Number(Element e, string name, float? or = null)
    {
        if (Find(e, name) is { } found) return Numbers(found.Value, found.Place, 1)[0];
        if (or is null) faults.Add(e.Place, $"<{e.Name}> needs \"{name}\"");
        return or ?? 0f;
    }

    private float[] Numbers(string text, Place place, int most)
    {
        string[] words = text.Split(',');
        if (words.Length > most) faults.Add(place, $"\"{text}\" has more than {most} numbers");
        return Array.ConvertAll(words, word =>
        {
            if (!float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)) faults.Add(place, $"\"{word}\" is no number");
            return number;
        });
    }


    private static Element.Attribute? Find(Element e, string name)
    {
        foreach (Element.Attribute attribute in e.Attributes)
        {
            if (attribute.Name == name) return attribute;
        }
        return null;
    }

    private static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>A clip that grows key by key.</summary>
    private sealed class Shape(PuppetReader puppet, float steps, bool isLoop)
    {
        private readonly List<Track.Key>[] m_keys = [.. Enumerable.Range(0, puppet.m_joints.Count + puppet.m_feet.Count).Select(_ => new List<Track.Key>())];
        private readonly List<(float At, int Slot, string Part)> m_parts = [];

        /// <summary>With a pose it sets all but the free bones, else only what it names.</summary>
        public void Add(float at, string ease, Dictionary<string, Said>? pose, Dictionary<string, Said> own)
        {
            for (int i = 0; i < m_keys.Length; i++)
            {
                Joint? joint = i < puppet.m_joints.Count ? puppet.m_joints[i] : null;
                string name = joint?.Name ?? puppet.m_feet[i - puppet.m_joints.Count].Name;
                bool isPosed = pose != null && joint is not { Free: true };
                if (Find(name, pose, own).Stance is { } stance) m_keys[i].Add(new Track.Key(at, stance, ease));
                else if (isPosed) m_keys[i].Add(new Track.Key(at, Stance.REST, ease));
            }
            for (int i = 0; i < puppet.m_slots.Count; i++)
            {
                Wear slot = puppet.m_slots[i];
                bool isPosed = pose != null && !puppet.m_joints[slot.Bone].Free;
                if ((Find(slot.Name, pose, own).Part ?? (isPosed ? slot.Part : null)) is { } part) m_parts.Add((at, i, part));
            }
        }

        public Clip Finish(float blend, (float At, ClipEvent Event)[] events)
        {
            Track[] tracks = [.. m_keys.Select(keys => new Track(keys, isLoop ? steps : 0f))];
            return new Clip(
                steps, blend,
                [.. tracks.Select(track => track.At(0f))],
                [.. tracks.Select((track, i) => (i, track)).Where(one => !one.track.IsStill)],
                FindSwaps(), events);
        }

        /// <summary>A part that is there already is no swap.</summary>
        private (float At, int Slot, string Part)[] FindSwaps()
        {
            string[] shown = [.. puppet.m_slots.Select(slot => slot.Part)];
            List<(float At, int Slot, string Part)> swaps = [];
            foreach (var (at, slot, part) in m_parts.OrderBy(swap => swap.At))
            {
                if (shown[slot] != part) swaps.Add((at, slot, part));
                shown[slot] = part;
            }
            return [.. swaps];
        }

        /// <summary>What a key says counts for more than its pose, even if it says only half.</summary>
        private static Said Find(string name, Dictionary<string, Said>? pose, Dictionary<string, Said> own) =>
            own.TryGetValue(name, out Said said) || (pose?.TryGetValue(name, out said) ?? false) ? said : default;
    }
}
