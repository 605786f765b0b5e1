namespace Halvanes;

/// <summary>What one hero wears and can do. Saved: the fields keep their order.</summary>
public class CharacterSaveData
{
    public const int HATS = 50;
    private const int COMBOS = (int)ComboEnum.COUNT;
    private const int LOCKED = -1;

    /// <summary>Known from the start.</summary>
    private static readonly ComboEnum[] FIRST_COMBOS =
        [ComboEnum.COMBO_H_HE_F, ComboEnum.COMBO_HE_F, ComboEnum.COMBO_F, ComboEnum.COMBO_RANGE_01, ComboEnum.COMBO_HE_SKILL];

    public bool[] m_hatSkins = new bool[HATS];    // owned
    public int[] m_comboLvl = new int[COMBOS];    // -1: locked
    public int[] m_comboLvlMax = new int[COMBOS];
    public int m_hatSkin;                         // worn

    public CharacterSaveData() => Reset();

    /// <summary>Forgets the combos; the hats stay.</summary>
    public void Reset()
    {
        m_hatSkins[m_hatSkin] = true;
        ForgetCombos(0);
    }

    /// <summary>Mends what a file may lack or have wrong.</summary>
    public void SyncData()
    {
        Repair.Fill(ref m_hatSkins, HATS);
        int known = Repair.Fill(ref m_comboLvl, COMBOS);
        ForgetCombos(known);
        Repair.Fill(ref m_comboLvlMax, COMBOS);
        if (m_hatSkin is < 0 or >= HATS) m_hatSkin = 0;
        m_hatSkins[m_hatSkin] = true;
    }

    private void ForgetCombos(int from)
    {
        for (int i = from; i < m_comboLvl.Length; i++) m_comboLvl[i] = FIRST_COMBOS.AsSpan().Contains((ComboEnum)i) ? 0 : LOCKED;
    }
}
